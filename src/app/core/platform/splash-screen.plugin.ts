import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('SplashScreen', () => new BrowserSplashScreen()),
})
export abstract class SplashScreenPlugin {
  abstract show(options: { autoHide: boolean }): Promise<void>;
  abstract hide(): Promise<void>;
}

/** The host page draws the splash as the element with the id "splash", before any script has run. */
class BrowserSplashScreen implements SplashScreenPlugin {
  async show(): Promise<void> {
    this.setHidden(false);
  }

  async hide(): Promise<void> {
    this.setHidden(true);
  }

  private setHidden(hidden: boolean): void {
    document.getElementById('splash')?.toggleAttribute('hidden', hidden);
  }
}
