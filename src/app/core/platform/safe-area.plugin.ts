/*
 * Tells how far notches and system bars reach into the page, on request and by event. The browser
 * version reports no insets and never fires `safeAreaChanged` by itself.
 */
import { Injectable, inject } from '@angular/core';
import { BrowserEvents, EventPlugin } from './plugin-events';
import { ShellService } from './shell.service';

export type SafeAreaSide = 'top' | 'bottom' | 'left' | 'right';

export interface SafeArea {
  /** Pixels per side that notches and system bars cover. */
  insets: Partial<Record<SafeAreaSide, number>>;
}

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('SafeArea', () => new BrowserSafeArea()),
})
export abstract class SafeAreaPlugin extends EventPlugin<{ safeAreaChanged: SafeArea }> {
  abstract getSafeAreaInsets(): Promise<SafeArea>;
}

class BrowserSafeArea extends BrowserEvents<{ safeAreaChanged: SafeArea }> implements SafeAreaPlugin {
  async getSafeAreaInsets(): Promise<SafeArea> {
    // Sides may be missing from `insets`, so readers need a fallback for each.
    return { insets: {} };
  }
}
