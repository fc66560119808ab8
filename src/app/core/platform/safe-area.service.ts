import { Injectable, inject } from '@angular/core';
import { SafeArea, SafeAreaPlugin } from './safe-area.plugin';

/** Tells the UI toolkit how much of the screen notches and system bars cover. */
@Injectable({ providedIn: 'root' })
export class SafeAreaService {
  private readonly safeArea = inject(SafeAreaPlugin);

  /** Called once at start; listens for the rest of the run. */
  async initSafeAreaChangedSub(): Promise<void> {
    await this.safeArea.addListener('safeAreaChanged', (area) => this.apply(area));
    this.apply(await this.safeArea.getSafeAreaInsets());
  }

  private apply({ insets }: SafeArea): void {
    for (const [side, inset] of Object.entries(insets)) {
      document.documentElement.style.setProperty(`--ion-safe-area-${side}`, `${inset}px`);
    }
  }
}
