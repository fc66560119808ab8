import { Injectable, inject } from '@angular/core';
import { untilDone } from '../api/until-done';
import { AppLoadingStateService } from '../platform/app-loading-state.service';
import { ShellService } from '../platform/shell.service';
import { GlobalWindowToken } from './tokens';

const PATIENCE_MS = 10_000;

/** Loads the page anew, and the app with it. */
@Injectable({ providedIn: 'root' })
export class RestartService {
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly isWeb = inject(ShellService).platform === 'web';

  /** Waits for the network: without it a browser would show an error of its own, which nothing leads back from. */
  async restart(address?: string): Promise<void> {
    // The splash keeps the customer from using the app that is about to end.
    this.appLoadingStateService.setIsSplashScreenVisible(true);
    if (this.isWeb) await this.reachPage();
    // Opened as a link, an address that differs only behind its "#" would load nothing.
    if (address) this.globalWindow.history.replaceState(null, '', address);
    this.globalWindow.location.reload();
  }

  /** Resolves with any answer of the server, be it an error: the browser can show that. */
  private reachPage(): Promise<void> {
    const { fetch, location } = this.globalWindow as unknown as typeof globalThis;
    return new Promise((reached) => {
      void untilDone(() => {
        const answer = fetch(location.href, { method: 'HEAD', cache: 'no-store' }).then(() => reached());
        return Promise.race([answer, new Promise((_, giveUp) => setTimeout(giveUp, PATIENCE_MS))]);
      });
    });
  }
}
