import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

@Injectable({
  providedIn: 'root',
  useFactory: () =>
    inject(ShellService).plugin('ScreenBrightness', () => new BrowserScreenBrightness(), {
      answersAtOnce: true,
    }),
})
export abstract class ScreenBrightnessPlugin {
  /** From 0 to 1, the full brightness. */
  abstract getBrightness(): Promise<{ brightness: number }>;
  abstract setBrightness(options: { brightness: number }): Promise<void>;
}

/** A page cannot change the screen; it only remembers what was asked for. */
class BrowserScreenBrightness implements ScreenBrightnessPlugin {
  private brightness = 0.5;

  async getBrightness(): Promise<{ brightness: number }> {
    return { brightness: this.brightness };
  }

  async setBrightness({ brightness }: { brightness: number }): Promise<void> {
    this.brightness = brightness;
  }
}
