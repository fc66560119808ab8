import { Injectable, inject } from '@angular/core';
import { StatusBarStyle } from '../codes/app-codes';
import { ReadyServiceBase } from '../start/ready-service.base';
import { GlobalWindowToken } from '../start/tokens';
import { AppPlugin } from './app.plugin';
import { detectBrowser } from './browser-name';
import { DevicePlugin } from './device.plugin';
import { isInsideOtherApp } from './is-inside-other-app';
import { PlatformName } from './platform-name';
import { measureScreen } from './screen-size';
import { ShellService } from './shell.service';
import { StatusBarPlugin } from './status-bar.plugin';

/** What the app knows about the device it runs on. */
@Injectable({ providedIn: 'root' })
export class PlatformService extends ReadyServiceBase {
  protected readonly serviceName = 'PlatformService';

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly app = inject(AppPlugin);
  private readonly device = inject(DevicePlugin);
  private readonly statusBar = inject(StatusBarPlugin);
  private readonly browser = detectBrowser(this.globalWindow.navigator);
  private deviceInfo?: { osVersion: string };
  private screen = { width: 0, height: 0 };

  readonly platform: PlatformName = inject(ShellService).platform;
  /** The browser itself opens new windows and answers a swipe back. */
  readonly isInBrowser = this.isWeb && !isInsideOtherApp(this.globalWindow);

  constructor() {
    super([]);
  }

  protected override async doInit(): Promise<void> {
    this.screen = measureScreen(this.globalWindow, this.isNativePlatform());
    try {
      // Waited for, because these facts are a part of the key under which the last start's answer is stored.
      this.deviceInfo = await this.device.getInfo();
    } catch (error) {
      console.error('[PlatformService] device info', error);
    }
    this.initResolve();
  }

  get isAndroid(): boolean {
    return this.platform === 'android';
  }

  get isIos(): boolean {
    return this.platform === 'ios';
  }

  get isWeb(): boolean {
    return this.platform === 'web';
  }

  isNativePlatform(): boolean {
    return !this.isWeb;
  }

  get isFromLocalWeb(): boolean {
    return this.isWeb && this.globalWindow.location.href.includes('localhost');
  }

  /** The operating system's version. */
  get version(): string {
    return this.deviceInfo?.osVersion ?? '';
  }

  get appVersion(): string {
    return this.globalWindow.APP_VERSION;
  }

  get browserName(): string {
    return this.browser[0];
  }

  get browserVersion(): string {
    return this.browser[1];
  }

  get width(): number {
    return this.screen.width;
  }

  get height(): number {
    return this.screen.height;
  }

  async fixStatusBar(color: string, light: boolean): Promise<void> {
    if (!this.isNativePlatform()) return;
    try {
      if (this.isAndroid) await this.statusBar.setBackgroundColor({ color });
    } catch (error) {
      // Phones refuse some brands' way to write a colour; they take the style all the same.
      console.warn('[PlatformService] status bar colour', error);
    }
    const style = light ? StatusBarStyle.LIGHT : StatusBarStyle.DARK;
    await this.statusBar.setStyle({ style });
    void this.keepStatusBarStyle(style);
  }

  exitApp(): Promise<void> {
    return this.app.exitApp();
  }

  /** The shell goes on with its own start and may put its own style back. */
  private async keepStatusBarStyle(style: StatusBarStyle): Promise<void> {
    for (let check = 0; check < 10; check++) {
      await new Promise((resolve) => setTimeout(resolve, 500));
      if ((await this.statusBar.getInfo()).style !== style) await this.statusBar.setStyle({ style });
    }
  }
}
