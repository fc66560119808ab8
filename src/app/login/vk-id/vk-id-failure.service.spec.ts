/*
 * Checks that a guest whose VK ID sign-in failed is offered the login sheet and is not logged out.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VkIdFailureService } from './vk-id-failure.service';

it('offers a guest another way to log in without taking his cart', async () => {
  const logout = vi.fn();
  const openLoginModal = vi.fn();
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: { isLogged: false, logout } },
      { provide: NavigationService, useValue: { openLoginModal } },
    ],
  });
  TestBed.inject(VkIdFailureService).offerLoginAgain();
  // The service would call logout() before opening the sheet, so after this wait the check below
  // cannot come too early.
  await vi.waitFor(() => expect(openLoginModal).toHaveBeenCalledOnce());
  expect(logout).not.toHaveBeenCalled();
});
