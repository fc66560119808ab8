import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

export const ToastColor = {
  DARK: 'dark',
  PRIMARY: 'primary',
  WARNING: 'warning',
  DANGER: 'danger',
} as const;
export type ToastColor = (typeof ToastColor)[keyof typeof ToastColor];

/** Short notices at the top of the screen. */
@Injectable({ providedIn: 'root' })
export class ToastControllerService {
  /** Takes the network status ("slow" or "error") whenever a request meets a bad connection. */
  readonly apiErrMessage$ = new Subject<string>();

  async showToast(_text: string, _color: ToastColor = ToastColor.PRIMARY): Promise<void> {}

  /** Tells of a new message; gives "info" when the customer wants to read it. */
  async showPushToast(): Promise<string | undefined> {
    return undefined;
  }
}
