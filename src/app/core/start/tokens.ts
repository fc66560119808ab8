import { InjectionToken, inject } from '@angular/core';
import { AppWindow } from './app-window';
import { withStartDefaults } from './start-globals';

export const GlobalWindowToken = new InjectionToken<AppWindow>('Global window', {
  providedIn: 'root',
  factory: () => withStartDefaults(window),
});

/**
 * Sets the organisation's keys on the device apart. It stays the same for the whole run, even when
 * the customer picks another region, so that everything stored before is still found.
 */
export const StoragePrefixToken = new InjectionToken<string>('Storage prefix', {
  providedIn: 'root',
  // A preview page names no organisation of its own: all previews on a device share one prefix.
  factory: () => `${inject(GlobalWindowToken).ORGANIZATION_ID || 'preview'}_`,
});

export const CacheTimeSecondsToken = new InjectionToken<number>('time for cache in seconds', {
  providedIn: 'root',
  factory: () => 300,
});

export const RequestDelayToken = new InjectionToken<number>('delay for api request in milliseconds', {
  providedIn: 'root',
  factory: () => 500,
});
