import { Injectable } from '@angular/core';
import { stateFacade } from '../../core/store/state-facade';
import { SetNumOfUnreadMessages, UnreadMessagesState } from './unread-messages.state';

@Injectable({ providedIn: 'root' })
export class UnreadMessagesStateService extends stateFacade(UnreadMessagesState) {
  readonly showUnreadMessages = this.stream(({ numOfUnreadMessages }) => numOfUnreadMessages);
  /** 1 when there is nothing to read, else 0. */
  readonly noUnreadMessages = this.stream(({ numOfUnreadMessages = 0 }) => (numOfUnreadMessages < 1 ? 1 : 0));

  readonly setNumOfUnreadMessages = this.setter(SetNumOfUnreadMessages, 'num');
}
