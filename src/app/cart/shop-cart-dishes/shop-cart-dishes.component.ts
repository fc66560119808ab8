/*
 * Splits the cart into what is paid for and what is a present, and takes a present out once the
 * customer has confirmed it. Paid rows go to the desk cart when adding is allowed and the
 * organisation is Quennivar, even if there are none; otherwise they go to the plain list, which is
 * left out when empty. Presents come from a state of their own. A removal starts with an event
 * from the presents list, passes the dialog and ends in the cart state, which is then asked to
 * recalculate.
 */
import { Component, computed, inject } from '@angular/core';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import type { Present } from '../../state/presents/present';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { isService } from '../../state/shop-cart/change-cart';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { QuennivarDeskCartComponent } from './quennivar-desk-cart.component';
import { ShopCartPresentsComponent } from './shop-cart-presents.component';
import { ShopCartProductsComponent } from './shop-cart-products.component';

/** Everything that the kitchen will make, and how to change it: what is paid for, then what is a present. */
@Component({
  selector: 'app-shop-cart-dishes',
  imports: [QuennivarDeskCartComponent, ShopCartPresentsComponent, ShopCartProductsComponent],
  template: `
    @let isContainImageDisplay = appSettingsStateService.isContainImageDisplayInCatalog;
    @if (orderStateService.isAddingAllowed && isQuennivar) {
      <app-quennivar-rd-cart [productList]="$items()" />
    } @else if ($items().length) {
      <app-shop-cart-products [items]="$items()" [isContainImageDisplay]="isContainImageDisplay" />
    }
    @if (presentsStateService.$presentsInCart().length) {
      <app-shop-cart-presents
        [presents]="presentsStateService.$presentsInCart()"
        [isContainImageDisplay]="isContainImageDisplay"
        (removePresentEvent)="removePresent($event)"
      />
    }
  `,
  // They stand among the blocks of the page.
  styles: ':host { display: contents }',
})
export class ShopCartDishesComponent {
  protected readonly appSettingsStateService = inject(AppSettingsStateService);
  protected readonly isQuennivar = inject(OrgService).isQuennivar;
  protected readonly orderStateService = inject(OrderStateService);
  protected readonly presentsStateService = inject(PresentsStateService);
  private readonly alertService = inject(AlertService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * Leaves out services, products that are switched off and rows made up of presents alone. With
   * count 3 and presents 1 a row stays, with 2 and 2 it goes. A missing presents counts as 0, and
   * a missing active as switched on.
   */
  protected readonly $items = computed(() =>
    this.shopCartStateService
      .prepareItemsForCart()
      .filter(
        ({ product, count, presents = 0 }) =>
          !isService(product) && product.active !== false && count > presents,
      ),
  );

  protected async removePresent({ external_id }: Present): Promise<void> {
    const isSure = await this.alertService.confirm({
      header: this.variablesStateService.getVariable('showCartPage.deleteGiftMessage'),
      noText: this.variablesStateService.getVariable('global.cancelLabel'),
      yesText: this.variablesStateService.getVariable('global.deleteLabel'),
    });
    // Looked up after the answer, because the cart may have changed while the dialog was open.
    // $items would not do here, as it has no rows that are presents alone.
    const row = this.shopCartStateService
      .prepareItemsForCart()
      .find(({ product }) => product.external_id === external_id);
    if (!isSure || !row) return;
    this.shopCartStateService.remove({ product: row.product, feature: row.feature });
    // Comes after the removal, so that the recalculation is asked for without the present.
    void this.shopCartStateService.remoteCalcCart();
  }
}
