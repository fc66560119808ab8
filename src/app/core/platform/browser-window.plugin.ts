import { Injectable, inject } from '@angular/core';
import { BrowserEvents, EventPlugin } from './plugin-events';
import { ShellService } from './shell.service';

export interface BrowserWindowEvents {
  /** The window goes to another page. */
  loadstart: { url: string };
  loadstop: void;
  /** The customer has closed it. */
  exit: void;
}

/** One window beside the app, which tells what the customer does in it. */
@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('BrowserWindow', () => new BrowserBrowserWindow()),
})
export abstract class BrowserWindowPlugin extends EventPlugin<BrowserWindowEvents> {
  /** Whether it will tell of the pages at this address. */
  abstract canWatch(options: { url: string }): Promise<{ canWatch: boolean }>;
  /** Rejects when there is no window. */
  abstract open(options: { url: string }): Promise<void>;
  abstract show(): Promise<void>;
  abstract close(): Promise<void>;
  /** Runs inside the page that the window shows. */
  abstract executeScript(options: { code: string }): Promise<void>;
}

const lookEveryMs = 200;

/** Browsers let a page look into windows of its own site only. */
const canLookInto = (url: string) => url.startsWith(`${location.origin}/`);

class BrowserBrowserWindow extends BrowserEvents<BrowserWindowEvents> implements BrowserWindowPlugin {
  private page: Window | null = null;
  private watch?: ReturnType<typeof setInterval>;
  private address = '';
  private isLoaded = false;

  async canWatch({ url }: { url: string }): Promise<{ canWatch: boolean }> {
    return { canWatch: canLookInto(url) };
  }

  async open({ url }: { url: string }): Promise<void> {
    // A page of another site could steer the app from the new window.
    if (!canLookInto(url)) throw new Error(`No window for ${url}`);
    // At once: browsers open windows only in answer to a tap.
    this.page = window.open(url, '_blank');
    if (!this.page) throw new Error('The browser has opened no window');
    this.address = '';
    this.watch = setInterval(() => this.look(), lookEveryMs);
  }

  async show(): Promise<void> {
    this.page?.focus();
  }

  async close(): Promise<void> {
    clearInterval(this.watch);
    this.page?.close();
    this.page = null;
  }

  async executeScript({ code }: { code: string }): Promise<void> {
    const page = this.page?.document;
    const script = page?.createElement('script');
    if (!page || !script) return;
    script.textContent = code;
    page.head.append(script);
  }

  private look(): void {
    if (!this.page || this.page.closed) {
      void this.close();
      this.notifyListeners('exit', undefined);
      return;
    }
    let address: string;
    try {
      address = this.page.location.href;
    } catch {
      // The customer has gone on to another site, and may come back.
      return;
    }
    if (address === 'about:blank') return;
    if (address !== this.address) {
      this.address = address;
      this.isLoaded = false;
      this.notifyListeners('loadstart', { url: address });
    }
    // A listener of `loadstart` may have closed the window.
    if (!this.isLoaded && this.page?.document.readyState === 'complete') {
      this.isLoaded = true;
      this.notifyListeners('loadstop', undefined);
    }
  }
}
