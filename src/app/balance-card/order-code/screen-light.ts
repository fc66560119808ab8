import { DestroyRef, Injectable, effect, inject, signal } from '@angular/core';
import { OneByOne } from '../../core/async/one-by-one';
import { AppPlugin } from '../../core/platform/app.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { ScreenBrightnessPlugin } from '../../core/platform/screen-brightness.plugin';
import { OrderCodeStateService } from './order-code-state.service';

/** Lights the screen up for the scanner while the code is before the customer, and gives him his own brightness back. */
@Injectable()
export class ScreenLight {
  private readonly platformService = inject(PlatformService);
  private readonly screen = inject(ScreenBrightnessPlugin);
  private readonly changes = new OneByOne();
  readonly $isAppInFront = signal(true);
  private kept: number | null = null;

  constructor() {
    // A phone that is locked forgets our brightness, and the customer's other apps have no use for it.
    const listening = inject(AppPlugin).addListener('appStateChange', ({ isActive }) =>
      this.$isAppInFront.set(isActive),
    );
    const { $isOnScreen } = inject(OrderCodeStateService);
    effect(() => this.turn($isOnScreen() && this.$isAppInFront()));
    inject(DestroyRef).onDestroy(() => {
      void listening.then((listener) => listener.remove());
      this.turn(false);
    });
  }

  private turn(isBright: boolean): void {
    if (!this.platformService.isNativePlatform()) return;
    void this.changes.run(async () => {
      if (isBright === (this.kept !== null)) return;
      const brightness = this.kept ?? 1;
      this.kept = isBright ? (await this.screen.getBrightness()).brightness : null;
      await this.screen.setBrightness({ brightness });
    });
  }
}
