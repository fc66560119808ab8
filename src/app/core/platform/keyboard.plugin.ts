import { Injectable, inject } from '@angular/core';
import { BrowserEvents, EventPlugin } from './plugin-events';
import { ShellService } from './shell.service';

export interface KeyboardEvents {
  keyboardWillShow: { keyboardHeight: number };
  keyboardDidShow: { keyboardHeight: number };
  keyboardWillHide: void;
  keyboardDidHide: void;
}

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('Keyboard', () => new BrowserKeyboard()),
})
export abstract class KeyboardPlugin extends EventPlugin<KeyboardEvents> {}

/** Height from which on it is a keyboard. Less is a toolbar of the browser that comes or goes. */
const leastKeyboardHeight = 150;

/** Browsers tell of their keyboard only by what it leaves of the page. */
class BrowserKeyboard extends BrowserEvents<KeyboardEvents> implements KeyboardPlugin {
  private isShown = false;

  constructor() {
    super();
    window.visualViewport?.addEventListener('resize', () => this.followViewport());
  }

  private followViewport(): void {
    const keyboardHeight = Math.round(window.innerHeight - (window.visualViewport?.height ?? 0));
    const isShown = keyboardHeight >= leastKeyboardHeight;
    if (isShown === this.isShown) return;
    this.isShown = isShown;
    if (isShown) {
      this.notifyListeners('keyboardWillShow', { keyboardHeight });
      this.notifyListeners('keyboardDidShow', { keyboardHeight });
    } else {
      this.notifyListeners('keyboardWillHide', undefined);
      this.notifyListeners('keyboardDidHide', undefined);
    }
  }
}
