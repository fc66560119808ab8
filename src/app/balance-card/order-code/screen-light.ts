import { Injectable, inject } from '@angular/core';
import { PlatformService } from '../../core/platform/platform.service';
import { ScreenBrightnessPlugin } from '../../core/platform/screen-brightness.plugin';

/** Lights the screen up for the scanner and gives the customer his own brightness back. */
@Injectable()
export class ScreenLight {
  private readonly platformService = inject(PlatformService);
  private readonly screen = inject(ScreenBrightnessPlugin);
  private kept: number | null = null;
  private hasLeft = false;

  async raise(): Promise<void> {
    if (!this.platformService.isNativePlatform() || this.kept !== null) return;
    const { brightness } = await this.screen.getBrightness();
    // The sheet may be closed before its code has come: then nobody is left to take the light back.
    if (this.hasLeft) return;
    this.kept = brightness;
    await this.screen.setBrightness({ brightness: 1 });
  }

  async restore(): Promise<void> {
    this.hasLeft = true;
    if (this.kept === null) return;
    const brightness = this.kept;
    this.kept = null;
    await this.screen.setBrightness({ brightness });
  }
}
