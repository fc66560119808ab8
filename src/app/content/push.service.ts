import { Injectable, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { ApiService } from '../core/api/api.service';
import { AuthService } from '../core/auth/auth.service';
import { NavigationService } from '../core/navigation/navigation.service';
import { ToastControllerService } from '../core/overlay/toast-controller.service';
import { PlatformService } from '../core/platform/platform.service';
import { PushNotificationsPlugin } from '../core/platform/push-notifications.plugin';
import { ReadyServiceBase } from '../core/start/ready-service.base';
import { StartProgressService } from '../core/start/start-progress.service';
import { UnreadMessagesService } from '../state/unread-messages/unread-messages.service';

/** The channel of all push messages. The shell looks for it by its name. */
const CHANNEL = {
  id: 'ru.quorvane.brolt.default',
  name: 'FCM Channel',
  description: 'FCM Channel',
  importance: 5,
  visibility: 1,
};

/** Lets the organisation's messages reach the phone, and leads from there to the list of them. */
@Injectable({ providedIn: 'root' })
export class PushService extends ReadyServiceBase {
  protected readonly serviceName = 'PushService';
  private readonly apiService = inject(ApiService);
  private readonly authService = inject(AuthService);
  private readonly navigationService = inject(NavigationService);
  private readonly platformService = inject(PlatformService);
  private readonly startProgressService = inject(StartProgressService);
  private readonly push = inject(PushNotificationsPlugin);
  private readonly toastControllerService = inject(ToastControllerService);
  private readonly unreadMessagesService = inject(UnreadMessagesService);

  /** Set by the list of messages, which needs no second one over it. */
  isMessageComponentOpened = false;
  /** The customer wants to read what has come while the list was open. */
  readonly messagesWanted$ = new Subject<void>();
  private isInitialized = false;
  private lastToken: string | null = null;

  constructor() {
    super([inject(PlatformService)]);
  }

  async init(): Promise<void> {
    if (!this.platformService.isNativePlatform() || this.isInitialized) return;
    this.isInitialized = true;
    try {
      if (!(await this.isAllowed())) return;
      if (this.platformService.isAndroid) await this.push.createChannel(CHANNEL);
      // Before the registration: its answer, and the tap that has started the app, come at once.
      await this.listen();
      await this.push.register();
    } catch (error) {
      // Without push messages, the customer can still read them in the app.
      console.error('[PushService]', error);
    }
  }

  /** On iOS the system, not the app, decides whether a support command reaches a sleeping app. */
  supportCommandAlive(): boolean {
    return !this.platformService.isIos;
  }

  async onRegistration(token: string): Promise<void> {
    const { platform, version, browserName, browserVersion } = this.platformService;
    await this.apiService.addPushDevice({ id: token, platform, version, browserName, browserVersion });
  }

  onError({ error }: { error: string }): void {
    console.error('[PushService]', error);
  }

  private async isAllowed(): Promise<boolean> {
    const { receive } = await this.push.checkPermissions();
    if (!receive.startsWith('prompt')) return receive === 'granted';
    return (await this.push.requestPermissions()).receive === 'granted';
  }

  private async listen(): Promise<void> {
    await this.push.addListener('registration', ({ value }) => {
      if (value === this.lastToken) return;
      this.lastToken = value;
      this.onRegistration(value).catch((error: unknown) =>
        console.error('[PushService] registration', error),
      );
    });
    await this.push.addListener('registrationError', (error) => this.onError(error));
    await this.push.addListener('pushNotificationReceived', () => void this.announce());
    await this.push.addListener('pushNotificationActionPerformed', async () => {
      await this.openMessages({ fromPush: true });
      await this.unreadMessagesService.setUnreadMessages();
    });
  }

  private async announce(): Promise<void> {
    void this.push.removeAllDeliveredNotifications();
    void this.unreadMessagesService.setUnreadMessages();
    if ((await this.toastControllerService.showPushToast()) === 'info') await this.openMessages();
  }

  private async openMessages(props?: { fromPush: boolean }): Promise<void> {
    if (this.isMessageComponentOpened) return this.messagesWanted$.next();
    // The tap may have started the app, which first finds out who the customer is.
    await this.startProgressService.settled.ready();
    // A guest's phone gets messages, too, but his list of them is behind the login.
    if ((await this.authService.suggestLoginIfUnlogged()) || this.authService.isLogged) {
      await this.navigationService.openMessagesListModal(props);
    }
  }
}
