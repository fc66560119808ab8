import { Injectable, inject } from '@angular/core';
import { KeyboardPlugin } from './keyboard.plugin';
import { SafeArea, SafeAreaPlugin } from './safe-area.plugin';

const sides = ['top', 'bottom', 'left', 'right'] as const;

/** Tells the UI toolkit how much of the screen notches and system bars cover. */
@Injectable({ providedIn: 'root' })
export class SafeAreaService {
  private readonly keyboard = inject(KeyboardPlugin);
  private readonly safeArea = inject(SafeAreaPlugin);
  private insets: SafeArea['insets'] = {};
  private isKeyboardShown = false;

  /** Called once at start; listens for the rest of the run. */
  async initSafeAreaChangedSub(): Promise<void> {
    void this.keyboard.addListener('keyboardWillShow', () => this.follow(true));
    void this.keyboard.addListener('keyboardWillHide', () => this.follow(false));
    await this.safeArea.addListener('safeAreaChanged', (area) => this.keep(area));
    this.keep(await this.safeArea.getSafeAreaInsets());
  }

  private follow(isKeyboardShown: boolean): void {
    this.isKeyboardShown = isKeyboardShown;
    this.apply();
  }

  private keep({ insets }: SafeArea): void {
    this.insets = { ...this.insets, ...insets };
    this.apply();
  }

  private apply(): void {
    // The keyboard covers the bar at the bottom: kept free as well, it would part the keyboard from the buttons above.
    const insets = this.isKeyboardShown ? { ...this.insets, bottom: 0 } : this.insets;
    const { style } = document.documentElement;
    for (const side of sides) {
      const inset = insets[side];
      // The browser's own counts where the phone tells none.
      if (inset === undefined) style.removeProperty(`--ion-safe-area-${side}`);
      else style.setProperty(`--ion-safe-area-${side}`, `${inset}px`);
    }
  }
}
