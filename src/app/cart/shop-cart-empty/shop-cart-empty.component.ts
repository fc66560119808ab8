/*
 * Shows a message and one button that leads away from the empty cart. Where it leads depends on
 * the page before: after the checkout it opens the shop, otherwise it goes one page back.
 */
import { Component, inject, input } from '@angular/core';
import { NavController } from '@ionic/angular/nav-controller';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { vaskelineShopCategory } from '../../content/client-content';

/** Stands in for a cart with nothing in it. */
@Component({
  selector: 'app-shop-cart-empty',
  imports: [VarTextPipe],
  template: `
    <span class="app-icon app-icon-bag" aria-hidden="true"></span>
    <h2>{{ 'shop.cart.emptyTitle' | var_text }}</h2>
    <button type="button" class="button button-main" (click)="goBack()">
      {{ 'shop.cart.returnBackLabel' | var_text }}
    </button>
  `,
  host: { class: 'empty-state' },
})
export class ShopCartEmptyComponent {
  /**
   * Compared as a whole with the checkout's path, so a missing value counts as any other page.
   */
  readonly previousRoute = input<string>();
  private readonly navController = inject(NavController);
  private readonly navigationService = inject(NavigationService);
  private readonly orgService = inject(OrgService);

  /**
   * A pop that finds no page to return to gives false, as when the cart is the first page opened,
   * and then the main page is shown.
   */
  protected async goBack(): Promise<void> {
    const isFromCheckout = this.previousRoute() === '/shop/order';
    // There would be nothing to order.
    if (isFromCheckout && this.orgService.isVaskeline)
      await this.navigationService.shopProductList(vaskelineShopCategory);
    else if (isFromCheckout) await this.navigationService.shop();
    else if (!(await this.navController.pop())) await this.navigationService.main();
  }
}
