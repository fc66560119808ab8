import { TestBed } from '@angular/core/testing';
import { KeyboardEvents, KeyboardPlugin } from './keyboard.plugin';
import { BrowserEvents } from './plugin-events';
import { SafeArea, SafeAreaPlugin } from './safe-area.plugin';
import { SafeAreaService } from './safe-area.service';

it('keeps the bar at the bottom free only while the keyboard doesn’t cover it', async () => {
  const keyboard = new BrowserEvents<KeyboardEvents>();
  const safeArea = Object.assign(new BrowserEvents<{ safeAreaChanged: SafeArea }>(), {
    getSafeAreaInsets: async () => ({ insets: { top: 44, bottom: 34 } }),
  });
  TestBed.configureTestingModule({
    providers: [
      { provide: KeyboardPlugin, useValue: keyboard },
      { provide: SafeAreaPlugin, useValue: safeArea },
    ],
  });
  const kept = () => document.documentElement.style.getPropertyValue('--ion-safe-area-bottom');
  await TestBed.inject(SafeAreaService).initSafeAreaChangedSub();
  expect(kept()).toBe('34px');
  keyboard.notifyListeners('keyboardWillShow', { keyboardHeight: 336 });
  // Some phones tell both.
  safeArea.notifyListeners('safeAreaChanged', { insets: { bottom: 34 } });
  expect(kept()).toBe('0px');
  keyboard.notifyListeners('keyboardWillHide', undefined);
  expect(kept()).toBe('34px');
});
