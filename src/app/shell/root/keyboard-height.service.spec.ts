/*
 * Feeds keyboard events to KeyboardHeightService and reads the styles it leaves on the body. The
 * first test plays an iOS app, the second a browser, where the page also follows the visual
 * viewport.
 */
import { TestBed } from '@angular/core/testing';
import { KeyboardEvents, KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { BrowserEvents } from '../../core/platform/plugin-events';
import { GlobalWindowToken } from '../../core/start/tokens';
import { KeyboardHeightService } from './keyboard-height.service';

// A fresh mock for each test records which element was scrolled to.
beforeEach(() => (Element.prototype.scrollIntoView = vi.fn()));

it('cuts the page to what the keyboard leaves, with the field of a widget in sight, and gives the rest back', () => {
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
  const widget = document.body.appendChild(document.createElement('div'));
  const field = widget.attachShadow({ mode: 'open' }).appendChild(document.createElement('input'));
  // The document's activeElement is now only the outer div, so the service has to look into the
  // shadow tree to find the input.
  field.focus();
  keyboard.notifyListeners('keyboardWillShow', { keyboardHeight: 300 });
  // 844 - 300 = 544. Had the height been read in init(), it would still have been 0.
  expect(document.body.style.height).toBe('544px');
  expect(vi.mocked(Element.prototype.scrollIntoView).mock.contexts).toEqual([field]);
  keyboard.notifyListeners('keyboardWillHide', undefined);
  expect(document.body.style.height).toBe('844px');
});

it('keeps the page in sight where the browser moves on to the field, but leaves whoever zooms in alone', () => {
  const keyboard = new BrowserEvents<KeyboardEvents>();
  const visualViewport = Object.assign(new EventTarget(), { offsetTop: 0 });
  const moveTo = (offsetTop: number) =>
    Object.assign(visualViewport, { offsetTop }).dispatchEvent(new Event('scroll'));
  TestBed.configureTestingModule({
    providers: [
      { provide: GlobalWindowToken, useValue: { innerHeight: 844, visualViewport } },
      { provide: KeyboardPlugin, useValue: keyboard },
      { provide: PlatformService, useValue: { isNativePlatform: () => false } },
    ],
  });
  TestBed.inject(KeyboardHeightService).init();
  const { style } = document.body;
  // No keyboard is open, so a moved viewport means zooming, and the page must not move with it.
  moveTo(100);
  expect(style.top).toBe('');
  keyboard.notifyListeners('keyboardWillShow', { keyboardHeight: 344 });
  moveTo(250);
  // The top follows the viewport's offset of 250, and the height is 844 - 344 = 500.
  expect([style.top, style.height]).toEqual(['250px', '500px']);
  keyboard.notifyListeners('keyboardWillHide', undefined);
  // Both styles are cleared although the offset is still 250, whereas the app above got its full
  // height in pixels.
  expect([style.top, style.height]).toEqual(['', '']);
});
