import type { PlatformService } from '../platform/platform.service';
import type { AppWindow } from '../start/app-window';

/** The device as the backend knows it. */
export type DeviceFacts = Pick<
  PlatformService,
  'platform' | 'version' | 'width' | 'height' | 'browserName' | 'browserVersion'
>;

/** What every request tells of who sends it. */
export function requestHeaders(
  { ORGANIZATION_ID, APP_VERSION }: AppWindow,
  device: DeviceFacts,
  token: string,
): Record<string, string> {
  return {
    Authorization: token,
    OrganizationId: ORGANIZATION_ID,
    AppVersion: APP_VERSION,
    OsPlatform: device.platform,
    OsVersion: device.version,
  };
}

/** The question that every start begins with. */
export function startRequest(
  { APP_VERSION }: AppWindow,
  device: DeviceFacts,
  token: string,
  isSupportCommandAlive: boolean,
) {
  return {
    token,
    os_platform: device.platform,
    os_version: device.version,
    app_version: APP_VERSION,
    width: device.width,
    height: device.height,
    browser_name: device.browserName,
    browser_version: device.browserVersion,
    is_support_command_alive: isSupportCommandAlive,
  };
}
