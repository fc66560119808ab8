import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../../core/api/api.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { GlobalWindowToken } from '../../core/start/tokens';
import { LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { TelegramMiniAppService } from './telegram-mini-app.service';

describe('TelegramMiniAppService', () => {
  const api = { appLoginMiniApp: vi.fn() };
  const utils = { onLoginSuccess: vi.fn() };
  const navigation = { openRegistrationModal: vi.fn() };
  const alerts = {
    alert: vi.fn(async () => true),
    confirm: vi.fn(async () => false),
    error: vi.fn(async () => 'repeat'),
  };
  const webApp = { initData: 'signed', close: vi.fn() };

  async function signIn(initData: string, isLogged = false, page: object = { TelegramWebviewProxy: {} }) {
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: AppStateService, useValue: {} },
        { provide: AuthService, useValue: { isLogged } },
        { provide: LoginRegistrationUtilsService, useValue: utils },
        { provide: NavigationService, useValue: navigation },
        { provide: AlertService, useValue: alerts },
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        {
          provide: GlobalWindowToken,
          useValue: { location: { search: '' }, Telegram: { WebApp: { ...webApp, initData } }, ...page },
        },
      ],
    });
    await TestBed.inject(TelegramMiniAppService).auth();
  }

  beforeEach(() => vi.clearAllMocks());

  it.each([
    ['a known customer', { is_registered: true }, { logins: 1, forms: 0 }],
    ['a customer of whom it is not said', {}, { logins: 1, forms: 0 }],
    [
      'a new customer, whom the form logs in',
      { is_registered: false, phone: '7900' },
      { logins: 0, forms: 1 },
    ],
  ])('knows %s', async (_, answer, { logins, forms }) => {
    api.appLoginMiniApp.mockResolvedValue(answer);
    await signIn('signed');
    expect(utils.onLoginSuccess).toHaveBeenCalledTimes(logins);
    expect(navigation.openRegistrationModal).toHaveBeenCalledTimes(forms);
  });

  it('closes the app when the host does not say who the customer is', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    api.appLoginMiniApp.mockRejectedValue({ error_description: 'no phone' });
    await signIn('signed');
    expect(utils.onLoginSuccess).not.toHaveBeenCalled();
    expect(alerts.alert).toHaveBeenCalled();
    expect(webApp.close).toHaveBeenCalled();
  });

  it('signs the customer in at the next try when nobody has answered the first one', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    api.appLoginMiniApp
      .mockRejectedValueOnce({ url: 'auth-tg-mini-app', error_description: 'No connection' })
      .mockResolvedValue({ is_registered: true });
    await signIn('signed');
    expect(alerts.error).toHaveBeenCalledOnce();
    expect(utils.onLoginSuccess).toHaveBeenCalledOnce();
    expect(webApp.close).not.toHaveBeenCalled();
  });

  it.each([
    ['in a browser', '', false, undefined],
    ['who has followed a link with data of its own', 'signed', false, {}],
    ['who wants to stay the customer that he is', 'signed', true, undefined],
  ])('signs nobody in %s', async (_, initData, isLogged, page) => {
    await signIn(initData, isLogged, page);
    expect(api.appLoginMiniApp).not.toHaveBeenCalled();
  });
});
