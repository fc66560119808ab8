import { Injectable, inject } from '@angular/core';
import { ShellService } from './shell.service';

interface ShellSplashScreen {
  show(options: { autoHide: boolean }): Promise<void>;
  hide(): Promise<void>;
}

/**
 * What covers the app while it starts: the host page's own element with the id "splash", drawn before any script
 * has run, and on phones the shell's screen above it.
 */
@Injectable({ providedIn: 'root' })
export class SplashScreenPlugin {
  private readonly shellSplash = inject(ShellService).plugin<ShellSplashScreen>('SplashScreen', () => ({
    show: async () => undefined,
    hide: async () => undefined,
  }));

  async show(options: { autoHide: boolean }): Promise<void> {
    this.setHidden(false);
    await this.shellSplash.show(options);
  }

  async hide(): Promise<void> {
    this.setHidden(true);
    await this.shellSplash.hide();
  }

  private setHidden(hidden: boolean): void {
    document.getElementById('splash')?.toggleAttribute('hidden', hidden);
  }
}
