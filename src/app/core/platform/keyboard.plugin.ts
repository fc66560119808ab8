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
export abstract class KeyboardPlugin extends EventPlugin<KeyboardEvents> {
  abstract hide(): Promise<void>;
}

class BrowserKeyboard extends BrowserEvents<KeyboardEvents> implements KeyboardPlugin {
  async hide(): Promise<void> {
    (document.activeElement as HTMLElement | null)?.blur();
  }
}
