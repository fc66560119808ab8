import { Injectable, inject } from '@angular/core';
import { firstValueFrom, race, timer } from 'rxjs';
import { NetworkStateService } from '../network/network-state.service';
import { AppLoadingStateService } from '../platform/app-loading-state.service';
import { ShellService } from '../platform/shell.service';
import { GlobalWindowToken } from './tokens';
import { whenSeen } from './when-seen';

const PAUSE_MS = 5000;

/** Loads the page anew, and the app with it. */
@Injectable({ providedIn: 'root' })
export class RestartService {
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly isWeb = inject(ShellService).platform === 'web';

  /** Waits for the network: without it a browser would show an error of its own, which nothing leads back from. */
  async restart(address?: string): Promise<void> {
    const { document } = this.globalWindow;
    if (document.hidden) {
      // Until then the phone works for the tab in front, and what stands here is nobody's business any more.
      this.appLoadingStateService.setIsSplashScreenVisible(true);
      await whenSeen(document);
    }
    while (this.isWeb && !(await this.isPageInReach())) {
      // Nobody shall go on in an app that has ended. The offline page lies above the splash.
      this.appLoadingStateService.setIsSplashScreenVisible(true);
      this.networkStateService.updateNetworkStatus(false, false);
      await firstValueFrom(race(this.networkStateService.returned(), timer(PAUSE_MS)));
    }
    // Opened as a link, an address that differs only behind its "#" would load nothing.
    if (address) this.globalWindow.history.replaceState(null, '', address);
    this.globalWindow.location.reload();
  }

  /** Any answer will do: what the server says the browser can show. */
  private async isPageInReach(): Promise<boolean> {
    const { fetch, location } = this.globalWindow as unknown as typeof globalThis;
    try {
      await fetch(location.href, { method: 'HEAD', cache: 'no-store' });
      return true;
    } catch {
      return false;
    }
  }
}
