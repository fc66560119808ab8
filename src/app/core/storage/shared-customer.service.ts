import { Injectable, Injector, inject } from '@angular/core';
import { storeName } from '../platform/browser-store';
import { RestartService } from '../start/restart.service';
import { GlobalWindowToken } from '../start/tokens';
import { randomGuid } from './random-guid';

/** Ends the mark of a change that is still going on. */
const UNFINISHED = ' …';
/** How long the other tabs wait for its end. By then its own tab has been closed. */
const LONGEST_CHANGE_MS = 10_000;

/**
 * In a browser the app can be open in several tabs. They share the device's token and all that is stored, and so the
 * customer, his region and the order that he has on its way. When one of them changes these, the others still show the
 * last customer, or sell once more what is ordered: from that moment on they neither send nor store anything, and start
 * anew.
 *
 * The simplest of the browser's stores holds a mark of the last change. All tabs can read it at any moment, also one
 * that was frozen when it was written.
 */
@Injectable({ providedIn: 'root' })
export class SharedCustomerService {
  private readonly globalWindow = inject(GlobalWindowToken);
  // Fetched when needed, as it knows the network, and this serves the store of everything.
  private readonly injector = inject(Injector);
  private readonly key = storeName('customer');
  private ownMark = this.readMark();
  private followedMark = this.ownMark;
  private restart?: ReturnType<typeof setTimeout>;

  /** Tells the others that the customer of all tabs is about to change. */
  beginChange(): void {
    this.writeMark(randomGuid() + UNFINISHED);
  }

  /** What is stored now is the next customer's, or a guest's; or it has an order that the others don't know. */
  endChange(): void {
    this.writeMark(randomGuid());
  }

  /** Whether this tab shows a customer or an order that is not the present one. Then it is about to start anew. */
  isOvertaken(): boolean {
    const mark = this.readMark();
    if (mark !== this.followedMark) {
      this.followedMark = mark;
      clearTimeout(this.restart);
      const delay = mark?.endsWith(UNFINISHED) ? LONGEST_CHANGE_MS : 0;
      this.restart = setTimeout(() => void this.injector.get(RestartService).restart(), delay);
    }
    return mark !== this.ownMark;
  }

  private writeMark(mark: string): void {
    // Another tab has changed it first, and this one is about to start anew.
    if (this.isOvertaken()) return;
    try {
      this.globalWindow.localStorage.setItem(this.key, mark);
      this.ownMark = this.followedMark = this.readMark();
    } catch {
      // Where the browser keeps nothing, each tab has a token and a customer of its own.
    }
  }

  private readMark(): string | null {
    try {
      return this.globalWindow.localStorage.getItem(this.key);
    } catch {
      return null;
    }
  }
}
