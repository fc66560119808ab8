/*
 * Opens the login sheet on stubbed services and checks when the phone field appears and when a
 * code may be sent. Each test starts with `open`, which sets up the providers, switches to fake
 * timers and hands back `find` and `pass`. Time stands still between the steps, so a test has to
 * call `pass` before it looks at the effect of an action.
 */
import { TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { RequestDelayToken } from '../../core/start/tokens';
import type { AppSettingsData } from '../../state/app-settings/app-settings';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { TelegramMiniAppService } from '../telegram/telegram-mini-app.service';
import { VkIdService } from '../vk-id/vk-id.service';
import { LoginModalComponent } from './login-modal.component';

/**
 * The promise never settles, so the sheet stays at sending and doesn't go on to the entry of the
 * code. The mock is shared by the tests of the file, but only the last one counts its calls.
 */
const sendLoginConfirmationCode = vi.fn(() => new Promise(() => undefined));

async function open(appSettings: Partial<AppSettingsData> = {}, isMiniApp = false) {
  const settings = { success: true, login_phone_enabled: true };
  TestBed.configureTestingModule({
    providers: [
      {
        provide: ApiService,
        useValue: {
          getLoginSettings: async () => settings,
          mainPage: async () => ({}),
          // Has neither `state` nor `code_challenge`: the phone field has to appear without the VK
          // ID data.
          vkIdState: async () => ({ success: true }),
          sendLoginConfirmationCode,
        },
      },
      { provide: AuthService, useValue: { isLogged: false, loginChanged$: EMPTY, customerLoaded$: EMPTY } },
      {
        provide: LoginRegistrationUtilsService,
        useValue: { readAuthRestriction: async () => null, getPayloadSendLoginConfirmationCode: () => ({}) },
      },
      { provide: NavigationService, useValue: { isOnTop: () => false } },
      { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
      { provide: RequestDelayToken, useValue: 500 },
      { provide: TelegramMiniAppService, useValue: { isMiniApp } },
      { provide: VkIdService, useValue: { authSuccessEvent$: EMPTY } },
    ],
  });
  TestBed.inject(AppSettingsStateService).setData(appSettings);
  // Switched on before the component is created, so that the timers it starts are fake ones too.
  // The real clock returns when the test ends, even after a failure.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const sheet = TestBed.createComponent(LoginModalComponent);
  // The first pass of change detection runs pending effects, the clock then fires timers and lets
  // promises settle, and the second pass renders the outcome. Even 0 milliseconds lets promises
  // settle.
  const pass = async (milliseconds = 0) => {
    sheet.detectChanges();
    await vi.advanceTimersByTimeAsync(milliseconds);
    sheet.detectChanges();
  };
  // As long as the RequestDelayToken given above.
  await pass(500);
  const find = <Found extends Element>(selector: string) =>
    (sheet.nativeElement as HTMLElement).querySelector<Found>(selector)!;
  return { find, pass };
}

it('shows the field for the phone as soon as it knows the ways to log in', async () => {
  const { find } = await open();
  expect(find('input[type=tel]')).not.toBeNull();
});

// In the mini app ngOnInit returns before it loads the settings, so the sheet's loading signal
// stays true and the form stays hidden.
it('lets nobody log in as somebody else than the messenger has named', async () => {
  const { find } = await open({}, true);
  expect(find('input[type=tel]')).toBeNull();
});

it('sends no code to who has not agreed that his data are kept', async () => {
  // Consent is asked for, and its box is not ticked beforehand.
  const { find, pass } = await open({ form_personal_data_enabled: true, form_personal_data_default: false });
  const phone = find<HTMLInputElement>('input[type=tel]');
  phone.value = '+7 (916) 123-45-67';
  phone.dispatchEvent(new Event('input'));
  const send = async () => {
    await pass();
    find('form').dispatchEvent(new Event('submit'));
    await pass();
  };
  await send();
  expect(sendLoginConfirmationCode).not.toHaveBeenCalled();
  find<HTMLInputElement>('input[type=checkbox]').click();
  await send();
  // Counts both submits: the first, without consent, added nothing.
  expect(sendLoginConfirmationCode).toHaveBeenCalledOnce();
});
