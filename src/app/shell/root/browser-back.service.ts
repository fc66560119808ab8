import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { skipNextTransition } from './page-transition';

const openingEvents = [
  'ionModalWillPresent',
  'ionAlertWillPresent',
  'ionPopoverWillPresent',
  'ionWillOpen',
  'tavikWidgetWillPresent',
  'coverDidOpen',
];
const closingEvents = [
  'ionModalWillDismiss',
  'ionAlertWillDismiss',
  'ionPopoverWillDismiss',
  'ionWillClose',
  'tavikWidgetWillDismiss',
  'coverDidClose',
];

interface HistoryPlace {
  /** How many places of overlays lie between the page's own one and this. */
  overlayPlaces?: number;
}

/**
 * In a browser the phone's back button leaves the page, and the first page leaves the app. So each overlay gets a
 * place in the history, which the button takes first. When an overlay closes in another way its place stays, since
 * taking it back would race with the page that may open then; the button passes over it later.
 */
@Injectable({ providedIn: 'root' })
export class BrowserBackService {
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);
  private readonly router = inject(Router);
  private readonly overlays = new Set<Element>();
  private places = 0;

  enable(): void {
    if (!this.platformService.isWeb) return;
    const { document } = this.globalWindow;
    const listen = (names: string[], listener: (overlay: Element) => void) =>
      names.forEach((name) => document.addEventListener(name, ({ target }) => listener(target as Element)));
    listen(openingEvents, (overlay) => {
      this.overlays.add(overlay);
      this.addPlaces();
    });
    listen(closingEvents, (overlay) => this.overlays.delete(overlay));
    this.router.events.subscribe((event) => {
      if (event instanceof NavigationEnd) this.places = this.readPlaces();
    });
    this.globalWindow.addEventListener('popstate', (event) => this.onMove(event));
  }

  private addPlaces(): void {
    const { history } = this.globalWindow;
    while (this.places < this.countOverlays()) {
      history.pushState({ ...(history.state as HistoryPlace), overlayPlaces: ++this.places }, '');
    }
  }

  private onMove({ hasUAVisualTransition }: PopStateEvent): void {
    const places = this.readPlaces();
    // Another page is the router's business. What follows a second "#" is a part of the same page.
    const [, path] = this.globalWindow.location.hash.split('#');
    const isSamePage = path === this.router.url.split('#')[0];
    // Passes over the checkout once its order has emptied the cart.
    if (!isSamePage && path === '/shop/order' && !this.orderCartStateService.count)
      this.globalWindow.history.go(-1 - places);
    if (hasUAVisualTransition && !isSamePage) skipNextTransition();
    const isBack = isSamePage && places < this.places;
    this.places = places;
    if (!isBack) return;
    // A cover stays open, so the next press needs a place in the history again.
    if (this.isCovered) this.addPlaces();
    else if (this.countOverlays()) this.leaveOverlay();
    else this.globalWindow.history.go(-1 - places);
  }

  /** An overlay may lead on to another page as it closes. The router first has to be through with this move. */
  private leaveOverlay(): void {
    setTimeout(() => this.globalWindow.document.dispatchEvent(new Event('backbutton')));
  }

  private get isCovered(): boolean {
    return [...this.overlays].some((overlay) => overlay.matches('app-cover'));
  }

  /** Counts those in the document: some are removed without an event when a page opens. */
  private countOverlays(): number {
    return [...this.overlays].filter(({ isConnected }) => isConnected).length;
  }

  private readPlaces(): number {
    return (this.globalWindow.history.state as HistoryPlace | null)?.overlayPlaces ?? 0;
  }
}
