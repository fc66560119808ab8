/*
 * Asks the store plugin once whether an update exists and acts on the answer. A download that is
 * already complete gets installed; otherwise a newer version leads, by the organisation's setting,
 * to the store page, a blocking update or a download in the background. For the last of these a
 * listener, registered beforehand, asks the customer about installing when the download is done.
 */
import { Injectable, inject } from '@angular/core';
import { AlertService } from '../../core/overlay/alert.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { AppUpdateInfo, AppUpdatePlugin } from '../../core/platform/app-update.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';

const UPDATE_AVAILABLE = 2;
const DOWNLOADED = 11;

/** Keeps the installed app up to date through the phone's store. */
@Injectable({ providedIn: 'root' })
export class AppUpdateService {
  private readonly alertService = inject(AlertService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly platformService = inject(PlatformService);
  private readonly plugin = inject(AppUpdatePlugin);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Called once, with the main page on screen; nothing here may disturb the customer by failing. */
  async inAppUpdate(): Promise<void> {
    try {
      const info = await this.plugin.getAppUpdateInfo();
      // Comes before the comparison of versions and asks nothing: a finished download needs only
      // its installation.
      if (info.installStatus === DOWNLOADED) {
        await this.plugin.completeFlexibleUpdate();
      } else if (
        info.updateAvailability >= UPDATE_AVAILABLE &&
        info.availableVersionCode !== info.currentVersionCode
      ) {
        // Must come before update, or a download state reported early would find no listener.
        await this.addUpdateStateListener();
        await this.update(info);
      }
    } catch (error) {
      console.error('[AppUpdateService]', error);
    }
  }

  /** The organisation decides whether its customers wait for an update or load it while they go on. */
  private async update(info: AppUpdateInfo): Promise<void> {
    // Only '1' and '0' have a meaning after trimming: ' 1 ' counts as '1', while 'true' or an
    // empty text starts no update.
    const isImmediate = this.variablesStateService.getVariable('app-update-immediate').trim();
    // Stricter than the check in inAppUpdate, which also lets higher values through. With 3,
    // Android does nothing, while the iOS branch does not look at this.
    const isAvailable = info.updateAvailability === UPDATE_AVAILABLE;
    if (isImmediate === '1' && this.platformService.isIos) {
      // Without a store id there is no page to open, and the update is passed over silently.
      const appId = this.appSettingsStateService.apple_store_id;
      if (appId) await this.plugin.openAppStore({ appId });
    } else if (isImmediate === '1' && isAvailable && info.immediateUpdateAllowed) {
      await this.plugin.performImmediateUpdate();
    } else if (
      isImmediate === '0' &&
      this.platformService.isAndroid &&
      isAvailable &&
      info.flexibleUpdateAllowed
    ) {
      await this.plugin.startFlexibleUpdate();
    }
  }

  private async addUpdateStateListener(): Promise<void> {
    await this.plugin.addListener('onFlexibleUpdateStateChange', ({ installStatus }) => {
      // Other states, such as progress, are ignored. Each report of a finished download asks
      // again, so two of them mean two questions.
      if (installStatus === DOWNLOADED) void this.suggestInstallUpdates();
    });
  }

  /** An update that is put off installs itself at the next start. */
  private async suggestInstallUpdates(): Promise<void> {
    const isInstallWanted = await this.alertService.askUser({
      header: this.variablesStateService.getVariable('appUpdateInstall.header'),
      buttons: [
        { text: this.variablesStateService.getVariable('global.yesLabel'), handlerValue: true },
        {
          text: this.variablesStateService.getVariable('appUpdateInstall.rejectLabel'),
          handlerValue: false,
          role: 'cancel',
        },
      ],
    });
    // A refusal leaves the download untouched; the DOWNLOADED branch of inAppUpdate picks it up if
    // the plugin still reports it then.
    if (isInstallWanted) await this.plugin.completeFlexibleUpdate();
  }
}
