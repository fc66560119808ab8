import { TestBed } from '@angular/core/testing';
import { KeyboardEvents, KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { BrowserEvents } from '../../core/platform/plugin-events';
import { KeyboardHeightService } from './keyboard-height.service';

it('cuts the page to what the keyboard leaves, and gives the rest back', () => {
  Element.prototype.scrollIntoView = vi.fn();
  const keyboard = new BrowserEvents<KeyboardEvents>();
  const platform = { isIos: true, isNativePlatform: () => true, height: 0 };
  TestBed.configureTestingModule({
    providers: [
      { provide: KeyboardPlugin, useValue: keyboard },
      { provide: PlatformService, useValue: platform },
    ],
  });
  TestBed.inject(KeyboardHeightService).init();
  // The phone's size is known only a moment after the first screen has been built.
  platform.height = 844;
  keyboard.notifyListeners('keyboardWillShow', { keyboardHeight: 300 });
  expect(document.body.style.height).toBe('544px');
  keyboard.notifyListeners('keyboardWillHide', undefined);
  expect(document.body.style.height).toBe('844px');
});
