import { ComponentRef, EnvironmentInjector, Injectable, createComponent, inject } from '@angular/core';
import { untilDone } from '../api/until-done';
import { NetworkStatus } from '../codes/app-codes';
import { AlertService } from '../overlay/alert.service';
import { ToastControllerService } from '../overlay/toast-controller.service';
import { RestartService } from '../start/restart.service';
import { GlobalWindowToken } from '../start/tokens';
import { VariablesStateService } from '../texts/variables-state.service';

const PAUSES_MS = [0, 500, 1500];
const NOTICEABLE_MS = 1000;

/** Fetches parts of the app that are not there yet, over a network that may be gone for a moment. */
@Injectable({ providedIn: 'root' })
export class CodeLoaderService {
  private readonly alertService = inject(AlertService);
  private readonly restartService = inject(RestartService);
  private readonly toastControllerService = inject(ToastControllerService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly injector = inject(EnvironmentInjector);
  private screenTheme?: ComponentRef<unknown>;

  /** Gives nothing when the code cannot be had; the customer knows by then. */
  async load<Code>(fetchCode: () => Promise<Code>): Promise<Code | undefined> {
    // A tap that shows nothing for so long looks like a broken app. What the app opens by itself nobody misses.
    const { userActivation } = this.globalWindow.navigator as Partial<Navigator>;
    const isTapped = userActivation?.isActive ?? true;
    const notice = setTimeout(() => {
      if (isTapped) this.toastControllerService.apiErrMessage$.next(NetworkStatus.Slow);
    }, NOTICEABLE_MS);
    try {
      const [code] = await this.tryRepeatedly(() => Promise.all([fetchCode(), this.addScreenTheme()]));
      return code;
    } catch (error) {
      console.error('[CodeLoaderService]', error);
    } finally {
      clearTimeout(notice);
    }
    await this.offerReload();
    return undefined;
  }

  /**
   * For what the app shows by itself, which nobody has tapped for: it is fetched until it comes. `onDelay` is called when
   * that takes longer.
   */
  async loadAlways<Code>(fetchCode: () => Promise<Code>, onDelay?: () => void): Promise<Code> {
    try {
      return await this.tryRepeatedly(fetchCode);
    } catch (error) {
      console.warn('[CodeLoaderService]', error);
      onDelay?.();
      return untilDone(fetchCode);
    }
  }

  /** Adds the look that all screens but the first one share. */
  async addScreenTheme(): Promise<void> {
    const { ScreenThemeComponent } = await import('../style/screen-theme.component');
    this.screenTheme ??= createComponent(ScreenThemeComponent, { environmentInjector: this.injector });
  }

  private async tryRepeatedly<Code>(fetchCode: () => Promise<Code>): Promise<Code> {
    let lastError: unknown;
    for (const pause of PAUSES_MS) {
      if (pause) await new Promise((resolve) => setTimeout(resolve, pause));
      try {
        return await fetchCode();
      } catch (error) {
        lastError = error;
      }
    }
    throw lastError;
  }

  /** Also helps when the app was updated on the server and the old parts are gone. */
  private async offerReload(): Promise<void> {
    const isReloadWanted = await this.alertService.confirm({
      header: this.variablesStateService.getVariable('apiHelper.errorLoad.header'),
      message: this.variablesStateService.getVariable('apiHelper.errorLoad.message'),
      noText: this.variablesStateService.getVariable('global.cancelLabel'),
      yesText: this.variablesStateService.getVariable('errorPageOffline.tryAgain'),
    });
    if (isReloadWanted) await this.restartService.restart();
  }
}
