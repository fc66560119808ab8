import { Component, inject } from '@angular/core';
import { ViewWillEnter } from '@ionic/angular';
import { AppStateService } from '../../core/app-state/app-state.service';
import { NetworkStatus } from '../../core/codes/app-codes';
import { NavigationService } from '../../core/navigation/navigation.service';
import { NetworkStateService } from '../../core/network/network-state.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';

/** An empty first page on Android, which lets the shell's own splash go before the app shows its own. */
@Component({
  selector: 'app-default-stub-page',
  template: '',
  // The colour of the splash before and after it, so that nothing flashes.
  styles: `
    :host {
      background: var(--splash-color);
    }
  `,
})
export class DefaultStubPageComponent implements ViewWillEnter {
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly appStateService = inject(AppStateService);
  private readonly navigationService = inject(NavigationService);
  private readonly networkStateService = inject(NetworkStateService);

  async ionViewWillEnter(): Promise<void> {
    await this.appLoadingStateService.hideSplashScreen();
    this.appLoadingStateService.setIsSplashScreenVisible(true);
    this.appStateService.setReadyToLoadState();
    // Else the offline page is on its way.
    if (this.networkStateService.status !== NetworkStatus.Error) await this.navigationService.main();
  }
}
