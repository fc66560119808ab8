import { Injectable, inject } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';

/** What comes after a VK ID sign-in that failed, once its sheet has gone. */
@Injectable({ providedIn: 'root' })
export class VkIdFailureService {
  private readonly authService = inject(AuthService);
  private readonly navigationService = inject(NavigationService);

  offerLoginAgain(): void {
    // A guest stays one, and keeps his cart.
    if (this.authService.isLogged) void this.authService.logout();
    // The sheet in which he has begun may still be there, and stays. Nobody waits for a new one: it may end with a
    // login, which must not be taken back here.
    void this.navigationService.openLoginModal();
  }
}
