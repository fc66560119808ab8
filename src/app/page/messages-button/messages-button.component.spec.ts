/*
 * Takes one button from a guest's view through a login to unread messages and back to none,
 * checking what is drawn at each step. The count goes through `UnreadMessagesStateService`, while
 * login and navigation are plain objects that the test steers.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { UnreadMessagesStateService } from '../../state/unread-messages/unread-messages-state.service';
import { MessagesButtonComponent } from './messages-button.component';

it('shows to customers only, with the number of unread messages', async () => {
  const auth = { isLogged: false, ready: async () => undefined, loginChanged$: new Subject<void>() };
  const navigation = { openMessagesListModal: vi.fn() };
  TestBed.configureTestingModule({
    providers: [
      { provide: AuthService, useValue: auth },
      { provide: NavigationService, useValue: navigation },
    ],
  });
  const messages = TestBed.createComponent(MessagesButtonComponent);
  const element = messages.nativeElement as HTMLElement;
  await messages.whenStable();
  expect(element.textContent.trim()).toBe('');
  expect(element.querySelector('button')).toBeNull();

  // A plain field tells nobody that it changed: the component reads it again only when
  // `loginChanged$` emits.
  auth.isLogged = true;
  auth.loginChanged$.next();
  TestBed.inject(UnreadMessagesStateService).setNumOfUnreadMessages(3);
  await messages.whenStable();
  expect(element.textContent.trim()).toBe('3');
  TestBed.inject(UnreadMessagesStateService).setNumOfUnreadMessages(0);
  await messages.whenStable();
  // Zero takes away the badge but not the button, which is tapped next.
  expect(element.textContent.trim()).toBe('');
  element.querySelector('button')!.click();
  expect(navigation.openMessagesListModal).toHaveBeenCalled();
});
