import { Injectable } from '@angular/core';

@Injectable({ providedIn: 'root' })
export class AcceptNotificationsService {
  initUserAcceptance(_buyer: { is_refused_receive_messages?: boolean }): void {}

  async openModal(): Promise<void> {}
}
