import { TestBed } from '@angular/core/testing';
import { EMPTY } from 'rxjs';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { RequestDelayToken } from '../../core/start/tokens';
import { LoginRegistrationUtilsService } from '../login-registration-utils.service';
import { TelegramMiniAppService } from '../telegram/telegram-mini-app.service';
import { VkIdService } from '../vk-id/vk-id.service';
import { LoginModalComponent } from './login-modal.component';

it('shows the field for the phone as soon as it knows the ways to log in', async () => {
  const settings = { success: true, login_phone_enabled: true };
  TestBed.configureTestingModule({
    providers: [
      {
        provide: ApiService,
        useValue: { getLoginSettings: async () => settings, vkIdState: async () => ({ success: true }) },
      },
      { provide: AuthService, useValue: { isLogged: false, loginChanged$: EMPTY, customerLoaded$: EMPTY } },
      { provide: LoginRegistrationUtilsService, useValue: { readAuthRestriction: async () => null } },
      { provide: NavigationService, useValue: { isOnTop: () => false } },
      { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
      { provide: RequestDelayToken, useValue: 500 },
      { provide: TelegramMiniAppService, useValue: { isMiniApp: false } },
      { provide: VkIdService, useValue: { authSuccessEvent$: EMPTY } },
    ],
  });
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const sheet = TestBed.createComponent(LoginModalComponent);
  sheet.detectChanges();
  await vi.advanceTimersByTimeAsync(500);
  sheet.detectChanges();
  expect((sheet.nativeElement as HTMLElement).querySelector('input[type=tel]')).not.toBeNull();
});
