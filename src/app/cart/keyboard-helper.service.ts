import { Injectable, inject, DOCUMENT } from '@angular/core';

/** Closes the on-screen keyboard on devices that offer no call for it. */
@Injectable({ providedIn: 'root' })
export class KeyboardHelperService {
  readonly keyboardCloseHelperClass = 'closeKeyboardInput';
  private readonly document = inject(DOCUMENT);

  hideKeyboard(): void {
    const input = this.document.querySelector<HTMLInputElement>(`.${this.keyboardCloseHelperClass}`);
    input?.focus();
    input?.blur();
  }
}
