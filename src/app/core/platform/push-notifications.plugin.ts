import { Injectable, inject } from '@angular/core';
import { GuidService } from '../storage/guid.service';
import { BrowserEvents, EventPlugin } from './plugin-events';
import { ShellService } from './shell.service';

export type PushPermission = 'granted' | 'denied' | 'prompt' | 'prompt-with-rationale';

export interface PushEvents {
  registration: { value: string };
  registrationError: { error: string };
  /** A message came while the app runs. */
  pushNotificationReceived: unknown;
  /** The customer tapped a message in the phone's list. */
  pushNotificationActionPerformed: unknown;
}

export interface PushChannel {
  id: string;
  name: string;
  description: string;
  importance: number;
  visibility: number;
}

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('PushNotifications', () => new BrowserPushNotifications()),
})
export abstract class PushNotificationsPlugin extends EventPlugin<PushEvents> {
  abstract checkPermissions(): Promise<{ receive: PushPermission }>;
  abstract requestPermissions(): Promise<{ receive: PushPermission }>;
  abstract createChannel(channel: PushChannel): Promise<void>;
  /** The token comes with the event `registration`. */
  abstract register(): Promise<void>;
  abstract removeAllDeliveredNotifications(): Promise<void>;
}

/** Asked only where a page plays the phone: it lets messages come without a push service. */
class BrowserPushNotifications extends BrowserEvents<PushEvents> implements PushNotificationsPlugin {
  private readonly token = inject(GuidService).random();

  async checkPermissions(): Promise<{ receive: PushPermission }> {
    return { receive: 'granted' };
  }

  async requestPermissions(): Promise<{ receive: PushPermission }> {
    return { receive: 'granted' };
  }

  async createChannel(): Promise<void> {}

  async register(): Promise<void> {
    this.notifyListeners('registration', { value: this.token });
  }

  async removeAllDeliveredNotifications(): Promise<void> {}
}
