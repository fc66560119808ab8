import { Injectable, inject } from '@angular/core';
import { AlertService } from '../overlay/alert.service';
import { PlatformService } from '../platform/platform.service';
import { GlobalWindowToken } from '../start/tokens';
import { VariablesStateService } from '../texts/variables-state.service';
import { needsWindow } from '../../../markup/safe-address';

/**
 * Windows for other sites, beside the app in a browser. Browsers allow one only in answer to a tap, and iPhones forget
 * the tap within a second.
 */
@Injectable({ providedIn: 'root' })
export class SiteWindowService {
  private readonly alertService = inject(AlertService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly platformService = inject(PlatformService);
  /** Open already, for a site that the app has yet to name. */
  private early: Window | null = null;

  /** Only for addresses that `isSafeAddress` lets through. */
  open(address: string): void {
    if (!needsWindow(address)) {
      this.globalWindow.location.href = address;
      return;
    }
    if (!this.platformService.isInBrowser) this.globalWindow.open(address, '_blank', 'noopener');
    else if (this.early) this.early.location.replace(address);
    else if (!this.openAlone(address)) void this.askForTap(address);
    this.early = null;
  }

  /**
   * Opens a window now, for the site that `work` leads to once the backend has answered, and closes it when that comes to
   * nothing. No position can be waited for like this, nor any movement: a page behind another window has neither.
   */
  async openDuring(work: () => Promise<void>): Promise<void> {
    if (!this.platformService.isInBrowser || this.early) return work();
    const early = (this.early = this.openAlone('about:blank'));
    try {
      await work();
    } finally {
      if (this.early === early) {
        early?.close();
        this.early = null;
      }
    }
  }

  private openAlone(address: string): Window | null {
    // With `noopener` nobody would learn whether it has opened.
    const opened = this.globalWindow.open(address, '_blank');
    // The other page must not be able to steer this one.
    if (opened) opened.opener = null;
    return opened;
  }

  private async askForTap(address: string): Promise<void> {
    const isWanted = await this.alertService.confirm({
      header: 'Открыть сайт в новом окне?',
      noText: this.variablesStateService.getVariable('global.cancelLabel'),
      yesText: 'Открыть',
    });
    // If the browser refuses the window again, the site opens in place of the app: the back button leads back.
    if (isWanted && !this.openAlone(address)) this.globalWindow.location.href = address;
  }
}
