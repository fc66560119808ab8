import { Injectable, inject } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AcceptNotificationsService } from '../accept-notifications/accept-notifications.service';
import { LoginModalResult } from '../login-modal-result';

/** What comes after a VK ID sign-in, once all its sheets have gone. */
@Injectable({ providedIn: 'root' })
export class VkIdFollowUpService {
  private readonly acceptNotifications = inject(AcceptNotificationsService);
  private readonly auth = inject(AuthService);
  private readonly navigation = inject(NavigationService);

  async run(result: unknown): Promise<void> {
    if (result === LoginModalResult.UPDATE) {
      await this.acceptNotifications.openModal();
    } else if (result === LoginModalResult.SKIP) {
      this.auth.logout();
      // Later, because the name of a sheet is free again a moment after the sheet has gone. Nobody waits for
      // the new one: it may end with a login, which must not be taken back here.
      setTimeout(() => void this.navigation.openLoginModal());
    }
  }
}
