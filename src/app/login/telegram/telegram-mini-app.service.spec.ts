import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../../core/api/api.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { GlobalWindowToken, StoragePrefixToken } from '../../core/start/tokens';
import { SettingsService } from '../../core/storage/settings.service';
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
  const auth = { isLogged: false, logoutWithReload: vi.fn() };
  const webApp = { initData: '', close: vi.fn() };
  const guest = (id: number) => `user=${encodeURIComponent(`{"id":${id}}`)}`;

  async function signIn(
    initData: string,
    stored: Record<string, string> = {},
    page: object = { TelegramWebviewProxy: {} },
    appState: { loginActiveMode?: string | null } = {},
    isFinished = true,
  ): Promise<MemoryPreferences> {
    auth.isLogged = !!Object.keys(stored).length;
    const preferences = new MemoryPreferences(stored);
    const appStateService = Object.assign(appState, {
      setLoginActiveMode: (mode: string) => (appState.loginActiveMode = mode),
    });
    TestBed.resetTestingModule();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: AppStateService, useValue: appStateService },
        { provide: AuthService, useValue: auth },
        { provide: LoginRegistrationUtilsService, useValue: utils },
        { provide: NavigationService, useValue: navigation },
        { provide: AlertService, useValue: alerts },
        { provide: PreferencesPlugin, useValue: preferences },
        { provide: StoragePrefixToken, useValue: 'cafe_' },
        {
          provide: GlobalWindowToken,
          useValue: { location: { search: '' }, Telegram: { WebApp: { ...webApp, initData } }, ...page },
        },
      ],
    });
    await TestBed.inject(SettingsService).ready();
    const telegramMiniAppService = TestBed.inject(TelegramMiniAppService);
    telegramMiniAppService.initSettings();
    if (isFinished) await telegramMiniAppService.auth();
    return preferences;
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
    ['in a browser', '', undefined],
    ['who has followed a link with data of its own', 'signed', {}],
  ])('signs nobody in %s', async (_, initData, page) => {
    await signIn(initData, {}, page);
    expect(api.appLoginMiniApp).not.toHaveBeenCalled();
  });

  it('lets whoever is known go on while the backend is silent', async () => {
    api.appLoginMiniApp.mockReturnValue(new Promise(() => undefined));
    await signIn(guest(1), { cafe_miniAppGuest: '1' });
    expect(api.appLoginMiniApp).toHaveBeenCalled();
    expect(alerts.confirm).not.toHaveBeenCalled();
  });

  it('asks another guest once whose account he wants, and the owner never', async () => {
    const { stored } = await signIn(guest(2), { cafe_miniAppGuest: '1' });
    await signIn(guest(2), Object.fromEntries(stored));
    await signIn(guest(1), Object.fromEntries(stored));
    expect(alerts.confirm).toHaveBeenCalledOnce();
    expect(auth.logoutWithReload).not.toHaveBeenCalled();
  });

  it('asks a customer of the browser also when the first start in the messenger was closed before', async () => {
    const appState = { loginActiveMode: null as string | null };
    const { stored } = await signIn('', { cafe_isClientBuyerLogin: 'true' }, {}, appState);
    const page = { TelegramWebviewProxy: {} };
    const closed = await signIn(guest(1), Object.fromEntries(stored), page, appState, false);
    expect(appState.loginActiveMode).toBe('tgMiniApp');
    await signIn(guest(1), Object.fromEntries(closed.stored), page, appState);
    expect(alerts.confirm).toHaveBeenCalledOnce();
    expect(api.appLoginMiniApp).not.toHaveBeenCalled();
  });

  it('has the last customer leave before another one comes', async () => {
    alerts.confirm.mockResolvedValueOnce(true);
    await signIn(guest(2), { cafe_miniAppGuest: '1' });
    expect(auth.logoutWithReload).toHaveBeenCalledOnce();
    expect(api.appLoginMiniApp).not.toHaveBeenCalled();
  });
});
