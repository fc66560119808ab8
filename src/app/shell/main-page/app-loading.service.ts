import { Injectable, inject } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { Observable, defer, filter, map, startWith } from 'rxjs';
import { SettingsService } from '../../core/storage/settings.service';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';

const MAIN_PAGE = '/main';

/** What the first page needs to know before the rest of the app is there. */
@Injectable({ providedIn: 'root' })
export class AppLoadingService {
  private readonly router = inject(Router);
  private readonly mainMenuService = inject(MainMenuService);
  private readonly settingsService = inject(SettingsService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);

  async getMainPageReqData(): Promise<{ city_id?: string }> {
    const cityId =
      this.orderSalePointStateService.cityId ||
      this.cityOfStoredCart() ||
      // A customer without an order may have chosen his city, too.
      (await this.mainMenuService.prepareCityId());
    return cityId ? { city_id: cityId } : {};
  }

  /** Tells, for every page that has opened, whether it is the main page. */
  isMainPageLoading(): Observable<boolean> {
    return defer(() => {
      // Waits for the end of a navigation: before it, an empty address hasn't been replaced by that of the main page.
      const opened$ = this.router.events.pipe(
        filter((event) => event instanceof NavigationEnd),
        map(({ url, urlAfterRedirects }) => [url, urlAfterRedirects]),
      );
      const addresses$ = this.router.navigated ? opened$.pipe(startWith([this.router.url])) : opened$;
      return addresses$.pipe(map((addresses) => addresses.some((url) => url.split(/[?#]/)[0] === MAIN_PAGE)));
    });
  }

  /** Read from the device, since the cart isn't restored yet when the first page asks for its city. */
  private cityOfStoredCart(): string | undefined {
    try {
      const cart = JSON.parse(String(this.settingsService.get('cart'))) as {
        params?: { cityId?: string };
      } | null;
      return cart?.params?.cityId;
    } catch {
      // An unreadable cart has no city to offer; the cart service deals with the cart itself.
      return undefined;
    }
  }
}
