import type { FirstStart } from '../first-start/first-start';
import type { EcomBridge } from '../marketing/ecom-bridge';

/** The page's global object, with the settings that the host page may leave there for the app. */
export interface AppWindow extends Window {
  API_URL: string;
  DEFAULT_API_URL: string;
  VK_ID_CLIENT_ID: string;
  VK_ID_CLIENT_SECRET: string;
  ENV: string;
  TAVIK_API_URL: string;
  /** Address of the taxi service, without a trailing slash, and the id by which it counts who comes from this app. */
  TAXI_URL: string;
  TAXI_TRACKING_ID: string;
  /** A page of an outside service where customers reserve a table. */
  TABLE_BOOKING_URL: string;
  /** Seats whoever asks for a scanner on a web page, which has none. Only for trying out. */
  TEST_TABLE_CODE?: string;
  APP_VERSION: string;
  ANIMATIED_SPLASH: boolean;
  ORGANIZATION_ID: string;
  /** JSON text of a list of organisations. */
  ORGANIZATIONS: string;
  /** The connection has taken the deployment's settings. */
  SETTINGS_LOST?: boolean;
  LIVERELOAD?: unknown;
  WEB_MO?: unknown;
  /** Base address of the image-resizing proxy, without a trailing slash. */
  IMAGE_PROXY_URL?: string;
  /** Where the pictures of the brands' loyalty cards lie, a folder for each organisation; no trailing slash. */
  BRAND_FILES_URL?: string;
  /** Further hosts, parted by commas, to which the page's address may point the app. */
  TRUSTED_API_HOSTS?: string;
  FIRST_START?: FirstStart;
  ecom?: EcomBridge;
}
