import { Injectable, inject } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';

/** What comes after a VK ID sign-in that failed, once all its sheets have gone. */
@Injectable({ providedIn: 'root' })
export class VkIdFailureService {
  private readonly authService = inject(AuthService);
  private readonly navigationService = inject(NavigationService);

  offerLoginAgain(): void {
    // A guest stays one, and keeps his cart.
    if (this.authService.isLogged) void this.authService.logout();
    // Later, because the name of a sheet is free again a moment after the sheet has gone. Nobody waits for the
    // new one: it may end with a login, which must not be taken back here.
    setTimeout(() => void this.navigationService.openLoginModal());
  }
}
