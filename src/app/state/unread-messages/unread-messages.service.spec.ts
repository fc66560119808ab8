import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { UnreadMessagesStateService } from './unread-messages-state.service';
import { UnreadMessagesService } from './unread-messages.service';

it('follows the number that the backend tells a customer', async () => {
  const auth = { isLogged: false };
  const unreadMessages = vi.fn().mockResolvedValue({ success: true, num_of_messages: 3 });
  TestBed.configureTestingModule({
    providers: [
      { provide: ApiService, useValue: { unreadMessages } },
      { provide: AuthService, useValue: auth },
    ],
  });
  const unreadMessagesService = TestBed.inject(UnreadMessagesService);
  const unreadMessagesStateService = TestBed.inject(UnreadMessagesStateService);
  const shown: unknown[] = [];
  const none: number[] = [];
  unreadMessagesStateService.showUnreadMessages.subscribe((value) => shown.push(value));
  unreadMessagesStateService.noUnreadMessages.subscribe((value) => none.push(value));

  await unreadMessagesService.setUnreadMessages();
  expect(unreadMessages).not.toHaveBeenCalled();

  auth.isLogged = true;
  await unreadMessagesService.setUnreadMessages();
  const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  unreadMessages.mockRejectedValueOnce({ success: false });
  await unreadMessagesService.setUnreadMessages();
  expect(log).toHaveBeenCalledOnce();
  unreadMessagesService.setUnreadToZero();

  expect(shown).toEqual([0, 3, 0]);
  expect(none).toEqual([1, 0, 1]);
});
