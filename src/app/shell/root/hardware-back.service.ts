import { Injectable, inject } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { Platform } from '@ionic/angular/platform';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { PlatformService } from '../../core/platform/platform.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OfflineService } from '../offline-page/offline.service';
import { BrowserBackService } from './browser-back.service';

/** Priority before the toolkit, which closes sheets by its own rules. */
const OVERLAYS_FIRST = 200;
/** Priority after an open side menu (99) and before the toolkit, which moves back in the page stack (0). */
const BEFORE_PAGES = 10;
/** On these pages the back button ends the app, even when others lie beneath. */
const LAST_PAGES = ['/main', '/redirect_update_page', '/set_country_page'];

/** What the phone's back button does besides moving back through the pages. */
@Injectable({ providedIn: 'root' })
export class HardwareBackService {
  private readonly backButton = inject(Platform).backButton;
  private readonly browserBackService = inject(BrowserBackService);
  private readonly navController = inject(NavController);
  private readonly router = inject(Router);
  private readonly navigationService = inject(NavigationService);
  private readonly alertService = inject(AlertService);
  private readonly platformService = inject(PlatformService);
  private readonly offlineService = inject(OfflineService);
  private readonly popoverControllerService = inject(PopoverControllerService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);

  /** Called once at start; listens for the rest of the run. */
  enable(): void {
    this.browserBackService.enable();
    this.backButton.subscribeWithPriority(OVERLAYS_FIRST, async (goOn) => {
      if (!(await this.leaveOverlay())) goOn();
    });
    // In place of the toolkit, which would do nothing where there is no page beneath.
    this.backButton.subscribeWithPriority(BEFORE_PAGES, async () => {
      const isLast = LAST_PAGES.includes(this.router.url.split(/[?#]/)[0]);
      if (isLast || !(await this.navController.pop())) await this.platformService.exitApp();
    });
  }

  private async leaveOverlay(): Promise<boolean> {
    if (this.offlineService.isOffline()) {
      // Otherwise the button does nothing: leaving the app would lose what is open beneath the offline page.
      if (this.offlineService.isStartLost()) await this.platformService.exitApp();
    } else if (await this.alertService.removeAllAlerts()) {
      // The brands page must stay, whatever its question was about.
      if (this.router.url.split('?')[0] === '/brands/list') await this.router.navigateByUrl('/brands/list');
    } else if (await this.popoverControllerService.closePopover()) {
      return true;
    } else if (!this.orderSalePointStateService.cityId && this.navigationService.isOnTop('CitiesListPage')) {
      await this.platformService.exitApp();
    } else if (this.navigationService.isModalOpen()) {
      await this.navigationService.closeModal();
    } else {
      return false;
    }
    return true;
  }
}
