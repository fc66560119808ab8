/*
 * Checks the order and independence of the steps that follow a login, and which address goes into
 * the request bodies. The services around LoginRegistrationUtilsService are replaced by fakes that
 * write their names into one shared list, which the tests then compare with the expected order.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../testing/memory-preferences';
import { OrderCodeStateService } from '../balance-card/order-code/order-code-state.service';
import { ApiService } from '../core/api/api.service';
import { AppStateService } from '../core/app-state/app-state.service';
import { AuthService } from '../core/auth/auth.service';
import { PreferencesPlugin } from '../core/platform/preferences.plugin';
import { OfflineStageService } from '../state/acquiring-cards/offline-stage.service';
import { MainMenuService } from '../state/menus/main-menu.service';
import { OrderSalePointStateService } from '../state/order-sale-point/order-sale-point-state.service';
import { UnreadMessagesService } from '../state/unread-messages/unread-messages.service';
import { LoginRegistrationUtilsService } from './login-registration-utils.service';
import { LoginMode } from './login-settings';

describe('after a login', () => {
  const steps: string[] = [];
  // Builds a fake method that notes its name before it answers, so a call that rejects or never
  // settles is still in the list.
  const step =
    (name: string, answer = async () => {}) =>
    () => {
      steps.push(name);
      return answer();
    };

  // The given answer goes only to the messages and the offline data; without one they resolve at
  // once. The menus reject in every run.
  function logIn(answer?: () => Promise<void>): Promise<void> {
    // Emptied in place, because the fakes push into this same array.
    steps.length = 0;
    const login = step('login');
    const fail = () => Promise.reject(new Error('No menus'));
    TestBed.configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        { provide: ApiService, useValue: {} },
        { provide: AppStateService, useValue: {} },
        { provide: AuthService, useValue: { login, passLoginToTavik: step('profile') } },
        { provide: OfflineStageService, useValue: { cacheOfflineData: step('offline data', answer) } },
        { provide: OrderSalePointStateService, useValue: {} },
        {
          provide: MainMenuService,
          useValue: { callApiMainMenu: step('menus', fail) },
        },
        { provide: OrderCodeStateService, useValue: { getNewOfflineOrderCode: step('till code') } },
        { provide: UnreadMessagesService, useValue: { setUnreadMessages: step('messages', answer) } },
      ],
    });
    return TestBed.inject(LoginRegistrationUtilsService).onLoginSuccess();
  }

  // The menus fail third in line, yet the till code, messages and offline data still follow. The
  // order is fixed because the calls after the login start one after another without waiting.
  it('is the customer logged in before anything asks for his data, whatever of it fails', async () => {
    await logIn();
    expect(steps).toEqual(['login', 'profile', 'menus', 'till code', 'messages', 'offline data']);
  });

  // These promises never settle, so the test would time out if onLoginSuccess waited for them.
  it('nobody waits for answers that do not come', async () => {
    await logIn(() => new Promise(() => undefined));
    expect(steps).toContain('login');
  });
});

it.each([
  [LoginMode.Phone, { phone: '79001112233' }],
  [LoginMode.Email, { email: 'anna@cafe.ru' }],
])('tells the backend the %s alone, whatever was typed before', (loginActiveMode, address) => {
  TestBed.configureTestingModule({
    providers: [
      { provide: AppStateService, useValue: { init: async () => {}, loginActiveMode } },
      { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
    ],
  });
  const loginRegistrationUtilsService = TestBed.inject(LoginRegistrationUtilsService);
  const typed = { phone: '79001112233', email: 'anna@cafe.ru' };
  // Both addresses are passed in, and each body may keep only the one of its mode. The codeId left
  // undefined doesn't matter, since toEqual ignores undefined properties.
  expect([
    loginRegistrationUtilsService.getPayloadSendLoginConfirmationCode({
      activeMode: loginActiveMode,
      captchaToken: '',
      ...typed,
    }),
    loginRegistrationUtilsService.getPayloadRegistration({ code: '123', ...typed }),
  ]).toEqual([
    { type: loginActiveMode, captchaToken: '', ...address },
    { type: loginActiveMode, code: '123', ...address },
  ]);
});
