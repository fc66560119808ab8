/*
 * Checks that the question opens after a login only for a customer who refuses messages. The flag
 * arrives through customerLoaded$, and openModal reads it once its waiting is over.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import type { BuyerInfo } from '../../core/api/records/buyer-info';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AcceptNotificationsService } from './accept-notifications.service';

it.each([
  [true, 1],
  [false, 0],
])('after a login of a customer who refuses messages (%s) opens %i sheets', async (isRefused, sheets) => {
  const customerLoaded$ = new Subject<BuyerInfo>();
  const openAcceptNotificationsModal = vi.fn();
  // The fakes that openModal waits for resolve at once. The API can be an empty object because it
  // is merely handed on to the faked passLoginToTavik.
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: {} },
      { provide: AuthService, useValue: { customerLoaded$, passLoginToTavik: async () => undefined } },
      {
        provide: NavigationService,
        useValue: { openAcceptNotificationsModal, allClosed: async () => undefined },
      },
      { provide: AlertService, useValue: { allAnswered: async () => undefined } },
    ],
  });
  // Must be created before the customer is sent: a plain Subject does not repeat a value for those
  // who subscribe later.
  const acceptNotificationsService = TestBed.inject(AcceptNotificationsService);
  customerLoaded$.next({ is_refused_receive_messages: isRefused });
  await acceptNotificationsService.openModal();
  expect(openAcceptNotificationsModal).toHaveBeenCalledTimes(sheets);
});
