import { DestroyRef, Injectable, inject } from '@angular/core';
import { AppPlugin } from '../../core/platform/app.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { ScreenBrightnessPlugin } from '../../core/platform/screen-brightness.plugin';

/** Lights the screen up for the scanner while the code is before the customer, and gives him his own brightness back. */
@Injectable()
export class ScreenLight {
  private readonly platformService = inject(PlatformService);
  private readonly screen = inject(ScreenBrightnessPlugin);
  private kept: number | null = null;
  private isCodeShown = false;
  private isAppInFront = true;
  private hasLeft = false;

  constructor() {
    // A phone that is locked forgets our brightness, and the customer's other apps have no use for it.
    const listening = inject(AppPlugin).addListener('appStateChange', ({ isActive }) => {
      this.isAppInFront = isActive;
      void this.adjust();
    });
    inject(DestroyRef).onDestroy(() => void listening.then((listener) => listener.remove()));
  }

  async raise(): Promise<void> {
    this.isCodeShown = true;
    await this.adjust();
  }

  /** For good: the code may come only when the sheet is closed, and then nobody is left to take the light back. */
  async restore(): Promise<void> {
    this.hasLeft = true;
    await this.adjust();
  }

  private get isWanted(): boolean {
    return this.isCodeShown && this.isAppInFront && !this.hasLeft;
  }

  private async adjust(): Promise<void> {
    if (!this.platformService.isNativePlatform()) return;
    if (this.isWanted && this.kept === null) {
      const { brightness } = await this.screen.getBrightness();
      if (!this.isWanted || this.kept !== null) return;
      this.kept = brightness;
      await this.screen.setBrightness({ brightness: 1 });
    } else if (!this.isWanted && this.kept !== null) {
      const brightness = this.kept;
      this.kept = null;
      await this.screen.setBrightness({ brightness });
    }
  }
}
