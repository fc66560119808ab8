import { Directive, computed, inject, signal } from '@angular/core';
import { AppSettingsStateService } from '../state/app-settings/app-settings-state.service';
import { OrderStateService } from '../state/order/order-state.service';
import { OrderService } from '../state/order/order.service';
import { CatalogUtilsService } from '../state/products/catalog-utils.service';
import { ShopSettingsStateService } from '../state/shop-settings/shop-settings-state.service';
import { followScroll } from './follow-scroll';

/** What both pages of the menu have around their lists: the search, and the table at which somebody orders. */
@Directive()
export abstract class MenuPageBase {
  protected readonly appSettingsStateService = inject(AppSettingsStateService);
  protected readonly orderStateService = inject(OrderStateService);
  /** Each change asks for another menu. A page beneath others hears of it once the customer comes back to it. */
  protected readonly $occasion = inject(OrderService).$occasion;
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  protected readonly viewType = inject(CatalogUtilsService).getViewType();

  protected readonly $searchText = signal('');
  protected readonly $search = computed(() => this.$searchText().trim());
  protected readonly $isSearchFocus = signal(false);
  protected readonly $isSearchAllowed = computed(
    () =>
      this.shopSettingsStateService.$settings().allowSearchInProductList &&
      !this.appSettingsStateService.categoriesTypeSlider,
  );

  protected readonly isFirstPage = this.appSettingsStateService.mainPageTypeCatalog;
  protected readonly $isAtTable = computed(() => !!this.orderStateService.getOrderState().deskNumber);
  protected readonly $hasMessages = computed(() => !this.isFirstPage && !this.$isAtTable());
  /** Not where guests add to the order of their table, which has a button of its own. */
  protected readonly $hasCartButton = computed(() => !this.orderStateService.isAddingAllowed);

  /** The page can be pulled down to load it anew only at its top. */
  protected readonly $isAtTop = signal(true);

  constructor() {
    followScroll(({ scrollTop }) => this.$isAtTop.set(scrollTop <= 0));
  }
}
