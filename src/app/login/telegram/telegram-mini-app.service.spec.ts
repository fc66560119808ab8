/*
 * Checks how the mini app's sign-in chooses between logging in, opening the form, trying again and
 * closing the app. Each test sets the API's answer, runs signIn(), which calls initSettings() and
 * then auth(), and looks at which mocks were called. The mocks and the auth object are shared by
 * the tests, so they are reset before each one.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { TelegramMiniAppService } from './telegram-mini-app.service';

describe('TelegramMiniAppService', () => {
  const api = { appLoginMiniApp: vi.fn() };
  const utils = { onLoginSuccess: vi.fn() };
  const navigation = { openRegistrationModal: vi.fn() };
  // 'repeat' is the one answer that makes the service try again after a connection failure; with
  // another it would close the app.
  const alerts = {
    alert: vi.fn(async () => true),
    error: vi.fn(async () => 'repeat'),
  };
  const auth = { isLogged: false };
  const webApp = { close: vi.fn(), disableVerticalSwipes: vi.fn() };

  // The defaults describe a page inside the messenger. An undefined page takes its default again,
  // so the browser case below differs only in its empty initData.
  async function signIn(initData = 'signed', page: object = { TelegramWebviewProxy: {} }): Promise<void> {
    const Telegram = { WebApp: { ...webApp, initData } };
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: AppStateService, useValue: { setLoginActiveMode: vi.fn() } },
        { provide: AuthService, useValue: auth },
        { provide: LoginRegistrationUtilsService, useValue: utils },
        { provide: NavigationService, useValue: navigation },
        { provide: AlertService, useValue: alerts },
        { provide: GlobalWindowToken, useValue: { Telegram, ...page } },
      ],
    });
    const telegramMiniAppService = TestBed.inject(TelegramMiniAppService);
    telegramMiniAppService.initSettings();
    await telegramMiniAppService.auth();
  }

  beforeEach(() => {
    // Clears the recorded calls, while the implementations of alert and error stay. The auth
    // object is no mock, so its flag is put back by hand.
    vi.clearAllMocks();
    auth.isLogged = false;
  });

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
    await signIn();
    expect(utils.onLoginSuccess).toHaveBeenCalledTimes(logins);
    expect(navigation.openRegistrationModal).toHaveBeenCalledTimes(forms);
  });

  it('closes the app when the host does not say who the customer is', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    // Not taken for a connection warning, so the service shows its alert and closes the app
    // without a second try.
    api.appLoginMiniApp.mockRejectedValue({ error_description: 'no phone' });
    await signIn();
    expect(utils.onLoginSuccess).not.toHaveBeenCalled();
    expect(alerts.alert).toHaveBeenCalled();
    expect(webApp.close).toHaveBeenCalled();
  });

  it('signs the customer in at the next try when nobody has answered the first one', async () => {
    vi.spyOn(console, 'error').mockImplementation(() => undefined);
    // The first call fails and later ones succeed. The repeated sign-in returns before the service
    // reaches close().
    api.appLoginMiniApp
      .mockRejectedValueOnce({ url: 'auth-tg-mini-app', error_description: 'No connection' })
      .mockResolvedValue({ is_registered: true });
    await signIn();
    expect(alerts.error).toHaveBeenCalledOnce();
    expect(utils.onLoginSuccess).toHaveBeenCalledOnce();
    expect(webApp.close).not.toHaveBeenCalled();
  });

  it.each([
    ['in a browser', '', undefined],
    ['who has followed a link with data of its own', 'signed', {}],
  ])('signs nobody in %s', async (_, initData, page) => {
    await signIn(initData, page);
    // In both cases isMiniApp is false and auth() returns early; in the second, signed data alone
    // is not enough without the proxy object on the page.
    expect(api.appLoginMiniApp).not.toHaveBeenCalled();
  });

  it('lets whoever is known go on while the backend is silent', async () => {
    auth.isLogged = true;
    // This promise never settles, so if auth() waited for it, signIn() would hang and the test
    // would time out.
    api.appLoginMiniApp.mockReturnValue(new Promise(() => undefined));
    await signIn();
    expect(api.appLoginMiniApp).toHaveBeenCalledOnce();
  });

  it('starts in a messenger that refuses to hold its frame still', async () => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
    // initSettings() has to catch this error, or auth() would not be reached.
    webApp.disableVerticalSwipes.mockImplementation(() => {
      throw new Error('Not supported');
    });
    api.appLoginMiniApp.mockResolvedValue({ is_registered: true });
    await signIn();
    expect(utils.onLoginSuccess).toHaveBeenCalledOnce();
  });
});
