/*
 * Builds the Angular providers that replace navigation, storage, app state and screen size with
 * fixed values. A call makes its own empty store, so nothing saved through one list shows up in
 * another.
 */
import { Provider, signal } from '@angular/core';
import { of } from 'rxjs';
import { AppStateService } from '../app/core/app-state/app-state.service';
import { NavigationService } from '../app/core/navigation/navigation.service';
import { AppWidthService } from '../app/core/platform/app-width.service';
import { PlatformService } from '../app/core/platform/platform.service';
import { PreferencesPlugin } from '../app/core/platform/preferences.plugin';
import { GlobalWindowToken } from '../app/core/start/tokens';
import { MemoryPreferences } from './memory-preferences';

/** What loyalty cards need of the app, for one organisation on a phone 390 pixels wide. */
export function cardProviders(
  organizationId: string,
  navigation: Partial<NavigationService> = {},
): Provider[] {
  // `location` is the test page's own global object, not a copy: a change of address there shows
  // here too.
  const page = {
    ORGANIZATION_ID: organizationId,
    IMAGE_PROXY_URL: '/images',
    BRAND_FILES_URL: '/brand',
    location,
  };
  // `readyToLoad` emits once on subscription and completes, so whoever waits for it goes on
  // without delay.
  return [
    { provide: AppWidthService, useValue: { $width: signal(390) } },
    { provide: AppStateService, useValue: { readyToLoad: () => of(1) } },
    { provide: GlobalWindowToken, useValue: page },
    { provide: NavigationService, useValue: navigation },
    { provide: PlatformService, useValue: { width: 390, height: 844 } },
    { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
  ];
}
