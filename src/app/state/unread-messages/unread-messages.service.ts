import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { optionalNumber, record } from '../../core/api/read';
import { AuthService } from '../../core/auth/auth.service';
import { UnreadMessagesStateService } from './unread-messages-state.service';

const readUnreadMessages = record({ num_of_messages: optionalNumber });

@Injectable({ providedIn: 'root' })
export class UnreadMessagesService {
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly unreadMessagesStateService = inject(UnreadMessagesStateService);

  init(): Promise<void> {
    return this.setUnreadMessages();
  }

  async setUnreadMessages(): Promise<void> {
    if (!this.authService.isLogged) return;
    try {
      const { num_of_messages } = readUnreadMessages(await this.apiService.unreadMessages());
      this.unreadMessagesStateService.setNumOfUnreadMessages(num_of_messages);
    } catch (error) {
      // A badge that lags behind is no reason to disturb the customer.
      console.error('The number of unread messages is not known', error);
    }
  }

  setUnreadToZero(): void {
    this.unreadMessagesStateService.setNumOfUnreadMessages(0);
  }
}
