import { Injectable, inject } from '@angular/core';
import { ToastController } from './toolkit-overlays';
import type { ToastOptions } from '@ionic/core/components';
import { Subject, throttleTime } from 'rxjs';
import { NetworkStatus } from '../codes/app-codes';
import { VariablesStateService } from '../texts/variables-state.service';

export const ToastColor = {
  DARK: 'dark',
  PRIMARY: 'primary',
  WARNING: 'warning',
  DANGER: 'danger',
} as const;
export type ToastColor = (typeof ToastColor)[keyof typeof ToastColor];

/** Icons of the toolkit: they are loaded together with the code that draws toasts. */
const ICONS: Record<ToastColor, string> = {
  dark: 'information-circle',
  primary: 'checkmark-circle',
  warning: 'alert-circle',
  danger: 'alert-circle',
};

/** Short notices at the top of the screen. */
@Injectable({ providedIn: 'root' })
export class ToastControllerService {
  private readonly toastController = inject(ToastController);
  private readonly variablesStateService = inject(VariablesStateService);
  /** Takes the network status whenever a request meets a bad connection. */
  readonly apiErrMessage$ = new Subject<NetworkStatus>();

  constructor() {
    // Every request of a bad minute reports it; saying it once is enough.
    this.apiErrMessage$.pipe(throttleTime(60_000)).subscribe((status) => {
      const [key, icon] =
        status === NetworkStatus.Error
          ? ['messages.noInternetConnection', 'cloud-offline']
          : ['messages.slowInternetConnection', 'hourglass'];
      const message = this.variablesStateService.getVariable(key);
      void this.show({ message, icon, duration: 3000, color: ToastColor.WARNING });
    });
  }

  async showToast(text: string, color: ToastColor = ToastColor.PRIMARY, duration = 2000): Promise<void> {
    await this.show({ message: text, icon: ICONS[color], duration, color });
  }

  /** Tells of a new message; gives "info" when the customer wants to read it. */
  async showPushToast(): Promise<string | undefined> {
    const toast = await this.show({
      message: this.variablesStateService.getVariable('messages.newMessageTitle'),
      icon: 'chatbubble-ellipses',
      duration: 5000,
      cssClass: 'toast',
      buttons: [{ text: this.variablesStateService.getVariable('messages.readLabel'), role: 'info' }],
    });
    return (await toast.onDidDismiss()).role;
  }

  private async show(options: ToastOptions): Promise<HTMLIonToastElement> {
    const toast = await this.toastController.create({
      ...options,
      position: 'top',
      swipeGesture: 'vertical',
    });
    void toast.present();
    return toast;
  }
}
