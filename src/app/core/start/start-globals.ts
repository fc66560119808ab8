import { AppWindow } from './app-window';
import { EnvironmentConfig } from './environment-config';

/** The marketing events service's own address, for pages that name no other. */
export const DEFAULT_TAVIK_API_URL = 'https://events.tavik.example/events-processor';

/** Where requests go, unless the page names another backend. */
export const backendUrl = `${EnvironmentConfig.p}://${EnvironmentConfig.h}/`;

const defaults = {
  API_URL: backendUrl,
  DEFAULT_API_URL: backendUrl,
  VK_ID_CLIENT_ID: '',
  VK_ID_CLIENT_SECRET: '',
  ENV: 'prod',
  TAVIK_API_URL: DEFAULT_TAVIK_API_URL,
  TAXI_URL: 'https://taxi.brolt.example',
  TAXI_TRACKING_ID: '00000000000000000',
  TABLE_BOOKING_URL: 'https://booking.brolt.example',
  APP_VERSION: '77.3.20',
} satisfies Partial<AppWindow>;

/** Fills what the host page left open, so that no reader has to know which settings are optional. */
export function withStartDefaults(page: Window): AppWindow {
  const appWindow = page as AppWindow;
  for (const name of Object.keys(defaults) as (keyof typeof defaults)[]) {
    appWindow[name] ||= defaults[name];
  }
  appWindow.ANIMATIED_SPLASH = false;
  return appWindow;
}
