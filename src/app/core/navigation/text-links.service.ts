import { Injectable, inject } from '@angular/core';
import { AlertService } from '../overlay/alert.service';
import { NavigationService } from './navigation.service';
import { isSafeAddress } from '../../../markup/safe-address';

/**
 * Links in what the organisation writes, be it an article, a message or the reason for a refusal. Followed by the
 * browser they would replace the app, and with it whatever the customer has begun.
 */
@Injectable({ providedIn: 'root' })
export class TextLinksService {
  private readonly alertService = inject(AlertService);
  private readonly navigationService = inject(NavigationService);

  /** For all taps that the screen with the text hasn't answered itself. */
  listen(): void {
    document.addEventListener('click', (event) => {
      const link = event.defaultPrevented ? null : this.take(event);
      if (link) void this.open(link);
    });
  }

  /** The link that was tapped. The browser does nothing about it any more. */
  take(event: Event): Element | null {
    // Toasts and some texts stand in shadow trees, and in a formula anything can be a link.
    const link = event
      .composedPath()
      .find((part) => part instanceof Element && part.matches('a, area, math [href]'));
    if (link) event.preventDefault();
    return (link as Element | undefined) ?? null;
  }

  /** A page of the app opens in it, once the text has made way. All else opens outside. */
  async open(link: Element, makeWay: () => Promise<unknown> = () => this.closeAll()): Promise<void> {
    const address = link.getAttribute('href') ?? link.getAttribute('xlink:href') ?? '';
    if (address.startsWith('#/')) {
      await makeWay();
      await this.navigationService.forward(address.slice(1));
    } else if (!address.startsWith('#') && isSafeAddress(address)) {
      await this.navigationService.externalUrl(new URL(address, document.baseURI).href);
    }
  }

  private async closeAll(): Promise<void> {
    await this.alertService.removeAllAlerts();
    await this.navigationService.closeAllModals();
  }
}
