import { ComponentRef, EnvironmentInjector, Injectable, createComponent, inject } from '@angular/core';
import { untilDone } from '../api/until-done';
import { NetworkStatus } from '../codes/app-codes';
import { AlertService } from '../overlay/alert.service';
import { ToastControllerService } from '../overlay/toast-controller.service';
import { RestartService } from '../start/restart.service';
import { GlobalWindowToken } from '../start/tokens';
import { VariablesStateService } from '../texts/variables-state.service';

const NOTICEABLE_MS = 1000;

/** Fetches the pages and sheets that are asked for before they are there. */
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
    const fetchAll = async () => (await Promise.all([fetchCode(), this.addScreenTheme()]))[0];
    const { userActivation } = this.globalWindow.navigator as Partial<Navigator>;
    // Without a tap the app opens it by itself. Nobody waits for it, so nobody is told when it fails.
    if (userActivation?.isActive === false) return untilDone(fetchAll);
    // A tap that shows nothing for so long looks like a broken app.
    const notice = setTimeout(
      () => this.toastControllerService.apiErrMessage$.next(NetworkStatus.Slow),
      NOTICEABLE_MS,
    );
    try {
      return await fetchAll();
    } catch (error) {
      console.error('[CodeLoaderService]', error);
    } finally {
      clearTimeout(notice);
    }
    await this.offerReload();
    return undefined;
  }

  /** Adds the look that all screens but the first one share. */
  async addScreenTheme(): Promise<void> {
    const { ScreenThemeComponent } = await import('../style/screen-theme.component');
    this.screenTheme ??= createComponent(ScreenThemeComponent, { environmentInjector: this.injector });
  }

  /** A reload also helps when an update has removed the old files from the server. */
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
