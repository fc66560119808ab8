import { Injectable, inject } from '@angular/core';
import { AlertService } from '../overlay/alert.service';
import { PlatformService } from '../platform/platform.service';
import { GlobalWindowToken } from '../start/tokens';
import { VariablesStateService } from '../texts/variables-state.service';
import { needsWindow } from './safe-address';

/**
 * Windows for other sites, beside the app in a browser. Browsers allow one only in answer to a tap, and iPhones forget
 * the tap within a second.
 */
@Injectable({ providedIn: 'root' })
export class SiteWindowService {
  private readonly alert = inject(AlertService);
  private readonly page = inject(GlobalWindowToken);
  private readonly texts = inject(VariablesStateService);
  private readonly platform = inject(PlatformService);
  /** Open already, for a site that the app has yet to name. */
  private early: Window | null = null;

  /** Only for addresses that `isSafeAddress` lets through. */
  open(address: string): void {
    if (!needsWindow(address)) {
      this.page.location.href = address;
      return;
    }
    if (!this.platform.isInBrowser) this.page.open(address, '_blank', 'noopener');
    else if (this.early) this.early.location.replace(address);
    else if (!this.openAlone(address)) void this.askForTap(address);
    this.early = null;
  }

  /**
   * Opens a window now, for the site that `work` leads to once the backend has answered, and closes it when that comes to
   * nothing. No position can be waited for like this, nor any movement: a page behind another window has neither.
   */
  async openDuring(work: () => Promise<void>): Promise<void> {
    if (!this.platform.isInBrowser || this.early) return work();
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
    const opened = this.page.open(address, '_blank');
    // The other page must not be able to steer this one.
    if (opened) opened.opener = null;
    return opened;
  }

  private async askForTap(address: string): Promise<void> {
    const isWanted = await this.alert.confirm({
      header: 'Открыть сайт в новом окне?',
      noText: this.texts.getVariable('global.cancelLabel'),
      yesText: 'Открыть',
    });
    // Refused once more, the site takes the app's place: there is a way back.
    if (isWanted && !this.openAlone(address)) this.page.location.href = address;
  }
}
