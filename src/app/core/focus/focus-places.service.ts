import { Injectable } from '@angular/core';
import { openOverlays } from '../overlay/open-overlays';
import { findBeside, standIn } from './stand-in';

/** Also true for an inert element: browsers take the focus from it only with the next frame, which may come late. */
export const hasNoFocus = () =>
  document.activeElement === document.body || !!document.activeElement?.closest('[inert]');

const PAGES = 'ion-router-outlet > .ion-page';
const OVERLAYS = 'ion-alert, ion-modal, ion-popover';

/** How long the focus stays on a button that is locked: most answers free it by then. */
const LOCKED_MS = 1000;

/**
 * Knows where on each page and sheet the customer is. Browsers put the focus nowhere when what had it is taken away or
 * locked: screen readers fall silent then, and keyboards begin at the top again. Here it goes on beside the gap.
 */
@Injectable({ providedIn: 'root' })
export class FocusPlacesService {
  private readonly places = new Map<Element, HTMLElement>();
  /** What has the focus, or had it until that was taken from the customer. */
  private held?: HTMLElement;
  /** Browsers draw a frame also for those who have typed on the glass: it would mark a field that takes no letters. */
  private isFrameWanted = true;

  /** Called once at start; watches for the rest of the run. */
  watch(): void {
    document.addEventListener('pointerdown', () => (this.isFrameWanted = false), true);
    document.addEventListener('keydown', ({ key }) => /^(Tab|Arrow)/.test(key) && this.followKeys(), true);
    document.addEventListener('focusin', ({ target }) => this.enter(target as HTMLElement));
    document.addEventListener('focusout', ({ target }) => this.leave(target as HTMLElement));
    new MutationObserver((changes) => this.follow(changes)).observe(document.body, {
      childList: true,
      subtree: true,
      attributeFilter: ['disabled'],
    });
  }

  /** To where the customer was on that page or sheet, or else to its heading. */
  returnTo(screen: Element): void {
    const heading = screen.querySelector<HTMLElement>('h1, h2');
    for (const place of [this.places.get(screen), heading, screen as HTMLElement]) {
      if (place && this.giveFocus(place)) return;
    }
  }

  private followKeys(): void {
    this.isFrameWanted = true;
    // Browsers are content with the edge of what a key leads to.
    setTimeout(() => document.activeElement?.scrollIntoView({ block: 'nearest', inline: 'nearest' }));
  }

  private enter(element: HTMLElement): void {
    this.held = element;
    const screen = screenOf(element);
    if (screen) this.places.set(screen, element);
  }

  /** Whoever taps beside a field, or closes the keyboard, has left it for good. */
  private leave(element: HTMLElement): void {
    setTimeout(() => {
      const isLeft = element.isConnected && !element.matches(':disabled');
      if (!isLeft || this.held !== element || document.activeElement === element) return;
      this.held = undefined;
      // The keyboard would come back with it.
      const screen = screenOf(element);
      if (screen && element.matches('input, textarea')) this.places.delete(screen);
    });
  }

  private follow(changes: MutationRecord[]): void {
    for (const [screen, place] of this.places) {
      if (!screen.isConnected) this.places.delete(screen);
      else if (!place.isConnected) this.places.set(screen, standIn(place, changes) ?? place);
    }
    const { held } = this;
    const isClosed = changes.some(({ removedNodes }) => [...removedNodes].some(isOverlay));
    if (isClosed || (held && !held.isConnected)) {
      const screen = openOverlays().at(-1) ?? document.querySelector(`${PAGES}:not([inert])`);
      if (screen && hasNoFocus()) this.returnTo(screen);
    } else if (held && changes.some(({ target, type }) => type === 'attributes' && target.contains(held))) {
      if (held.matches(':disabled')) setTimeout(() => this.leaveLocked(held), LOCKED_MS);
      else if (hasNoFocus()) held.focus({ preventScroll: true });
    }
  }

  private leaveLocked(element: HTMLElement): void {
    if (this.held !== element || !element.matches(':disabled') || !hasNoFocus()) return;
    const { nextSibling, previousSibling, parentNode } = element;
    const place = findBeside(nextSibling, previousSibling, parentNode);
    if (place) this.giveFocus(place);
  }

  private giveFocus(element: HTMLElement): boolean {
    if (element.tabIndex < 0) element.tabIndex = -1;
    element.focus({ preventScroll: true, focusVisible: this.isFrameWanted ? undefined : false });
    // It may pass the focus on to its main control.
    return element.contains(document.activeElement);
  }
}

const screenOf = (element: Element) => element.closest(`${OVERLAYS}, ${PAGES}`);
const isOverlay = (node: Node) => node instanceof Element && node.matches(OVERLAYS);
