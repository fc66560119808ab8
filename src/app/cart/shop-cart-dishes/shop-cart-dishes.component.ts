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
    @let isContainImageDisplay = appSettings.isContainImageDisplayInCatalog;
    @if (order.isAddingAllowed && isQuennivar) {
      <app-quennivar-rd-cart [productList]="$items()" />
    } @else if ($items().length) {
      <app-shop-cart-products [items]="$items()" [isContainImageDisplay]="isContainImageDisplay" />
    }
    @if (presents.$presentsInCart().length) {
      <app-shop-cart-presents
        [presents]="presents.$presentsInCart()"
        [isContainImageDisplay]="isContainImageDisplay"
        (removePresentEvent)="removePresent($event)"
      />
    }
  `,
  // They stand among the blocks of the page.
  styles: ':host { display: contents }',
})
export class ShopCartDishesComponent {
  protected readonly appSettings = inject(AppSettingsStateService);
  protected readonly isQuennivar = inject(OrgService).isQuennivar;
  protected readonly order = inject(OrderStateService);
  protected readonly presents = inject(PresentsStateService);
  private readonly alert = inject(AlertService);
  private readonly cart = inject(ShopCartStateService);
  private readonly texts = inject(VariablesStateService);

  protected readonly $items = computed(() =>
    this.cart
      .prepareItemsForCart()
      .filter(
        ({ product, count, presents = 0 }) =>
          !isService(product) && product.active !== false && count > presents,
      ),
  );

  protected async removePresent({ external_id }: Present): Promise<void> {
    const isSure = await this.alert.confirm({
      header: this.texts.getVariable('showCartPage.deleteGiftMessage'),
      noText: this.texts.getVariable('global.cancelLabel'),
      yesText: this.texts.getVariable('global.deleteLabel'),
    });
    const row = this.cart.prepareItemsForCart().find(({ product }) => product.external_id === external_id);
    if (!isSure || !row) return;
    this.cart.remove({ product: row.product, feature: row.feature });
    void this.cart.remoteCalcCart();
  }
}
