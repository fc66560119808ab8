import { Injectable, inject } from '@angular/core';
import { BrowserEvents, EventPlugin } from './plugin-events';
import { ShellService } from './shell.service';

export interface AppUpdateInfo {
  currentVersionCode: string;
  /** Missing on iPhones, whose store knows versions by name only. */
  availableVersionCode?: string;
  /** 2 when the store has a newer version, 3 while that is being installed. */
  updateAvailability: number;
  immediateUpdateAllowed?: boolean;
  flexibleUpdateAllowed?: boolean;
  /** 11 when an update is downloaded and waits to be installed. */
  installStatus?: number;
}

export interface AppUpdateEvents {
  onFlexibleUpdateStateChange: { installStatus: number };
}

@Injectable({
  providedIn: 'root',
  useFactory: () => inject(ShellService).plugin('AppUpdate', () => new BrowserAppUpdate()),
})
export abstract class AppUpdatePlugin extends EventPlugin<AppUpdateEvents> {
  abstract getAppUpdateInfo(): Promise<AppUpdateInfo>;
  /** The id is that of the app in the iPhone's store. */
  abstract openAppStore(options: { appId: string }): Promise<void>;
  abstract performImmediateUpdate(): Promise<unknown>;
  abstract startFlexibleUpdate(): Promise<unknown>;
  abstract completeFlexibleUpdate(): Promise<void>;
}

/** A page is as new as its last load: there is never an update to install. */
class BrowserAppUpdate extends BrowserEvents<AppUpdateEvents> implements AppUpdatePlugin {
  async getAppUpdateInfo(): Promise<AppUpdateInfo> {
    return { currentVersionCode: '', availableVersionCode: '', updateAvailability: 1 };
  }

  async openAppStore(): Promise<void> {}
  async performImmediateUpdate(): Promise<void> {}
  async startFlexibleUpdate(): Promise<void> {}
  async completeFlexibleUpdate(): Promise<void> {}
}
