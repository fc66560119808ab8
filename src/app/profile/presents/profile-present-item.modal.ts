/*
 * Shows one present and leads the customer either to the sale points that hand it out or to the
 * cart. The channel of the present decides which of the two ways is open, and $view tells which
 * step the sheet is at. Adding goes through the order type, then the product in the menu, then the
 * cart; a stop at either of the first two leaves the sheet at its present step. Both ways out
 * close the sheet with true before they navigate, so that the opener can close as well.
 */
import { Component, DestroyRef, computed, inject, input, signal, viewChild } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { readDay, readMoment } from '../../core/texts/backend-date';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { OrderService } from '../../state/order/order.service';
import { type Present, RealizationChannel } from '../../state/presents/present';
import { PresentsStateService } from '../../state/presents/presents-state.service';
import { ProductInfoStateService } from '../../state/products/product-info-state.service';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { PresentPictureComponent } from './present-picture.component';

/** How one present is to be had. Closes with true when it leads on to another page. */
@MarketingPageVisit('profile-present-item-modal')
@Component({
  selector: 'app-profile-present-item-modal',
  imports: [DatexPipe, PresentPictureComponent, SheetComponent, VarTextPipe],
  templateUrl: './profile-present-item.modal.html',
  styles: `
    h3 {
      margin-bottom: var(--space-4);
    }

    // In the footer, so that it can be seen beside its button wherever the text is scrolled to.
    footer > p {
      flex: 1 0 100%;
    }

    app-present-picture {
      aspect-ratio: 2;
      border-radius: var(--radius-16);
    }
  `,
})
export class ProfilePresentItemModal {
  readonly present = input.required<Present>();

  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly navigationService = inject(NavigationService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly orderService = inject(OrderService);
  private readonly presentsStateService = inject(PresentsStateService);
  private readonly productInfoStateService = inject(ProductInfoStateService);
  private readonly sheet = viewChild.required(SheetComponent);

  /**
   * Turns to cart only after a product has been added, and back to present when it is removed.
   */
  protected readonly $view = signal<'present' | 'take' | 'cart'>('present');
  /**
   * Locks addToCart while a try is running.
   */
  protected readonly $isAdding = signal(false);
  /** The menu doesn't have the product. */
  protected readonly $isMissing = signal(false);
  /**
   * The product that this sheet has added, kept because removal needs the product and not the
   * present. Undefined until the first adding.
   */
  private comparedProduct?: ProductModel;

  protected readonly $lastDay = computed(() => {
    // The day as it is written, whatever the phone's own time zone.
    return readMoment(readDay(this.present().expire_at));
  });
  /**
   * The call only builds a computed; the required present is read later, when the template asks
   * for the value.
   */
  protected readonly $isOnline = this.isAmong(RealizationChannel.EVERYWHERE, RealizationChannel.APP);
  protected readonly $isOffline = this.isAmong(RealizationChannel.EVERYWHERE, RealizationChannel.SALE_POINT);

  /**
   * Needs an order type first, then looks the present up in the menu as a product with the same
   * id. Only an active product reaches the cart.
   */
  protected async addToCart(): Promise<void> {
    // A second tap during the requests would add the present twice.
    if (this.$isAdding()) return;
    this.$isAdding.set(true);
    // Takes away the message of an earlier try before the new one starts.
    this.$isMissing.set(false);
    // When this gives false, no product is looked up and nothing is said to be missing.
    if (await this.orderService.setupOrderType()) {
      const product = await this.libraryFunctionService.getProductFromProductId(
        this.destroyRef,
        this.present().id,
      );
      // An inactive product counts as missing, just like one that was not found.
      if (product?.is_active) this.add(product);
      // After a failed request the customer has read why, and the product may well exist.
      else this.$isMissing.set(!this.productInfoStateService.$isErrorResponse());
    }
    this.$isAdding.set(false);
  }

  /**
   * Undoes add and returns to the first step, from which the present can be added again.
   */
  protected removeFromCart(): void {
    if (this.comparedProduct) this.shopCartStateService.remove({ product: this.comparedProduct });
    // Not awaited: the view changes at once, and the new total follows when it comes.
    void this.shopCartStateService.remoteCalcCart();
    this.$view.set('present');
  }

  protected async goToCart(): Promise<void> {
    // Awaited, so that the sheet is gone before the cart opens; true tells the opener that the
    // customer has moved on.
    await this.sheet().closeItself(true);
    this.navigationActionService.doAction({ action: 'cart', action_param: '' });
  }

  /**
   * The sale points of this present are handed over first, since the list is opened with a mode
   * only and gets no present as an argument.
   */
  protected async goToAddresses(): Promise<void> {
    const { id, external_id, physical_sale_point_ids } = this.present();
    this.presentsStateService.setSalePointsForPresent({ id, external_id, physical_sale_point_ids });
    await this.sheet().closeItself(true);
    await this.navigationService.salePointList({ mode: 'presents' });
  }

  /**
   * Expects a product that has been found active; addToCart checks that.
   */
  private add(product: ProductModel): void {
    // Remembered before the view turns to cart, where removeFromCart depends on it.
    this.comparedProduct = product;
    this.shopCartStateService.handleAddItem({ product });
    // Priced at once, so that the cart below is right also when the customer stays here.
    void this.shopCartStateService.remoteCalcCart();
    this.$view.set('cart');
  }

  /**
   * Gives a signal that follows the present: with channel APP, $isOnline is true and $isOffline
   * false; with EVERYWHERE both are true.
   */
  private isAmong(...channels: RealizationChannel[]) {
    return computed(() => channels.includes(this.present().realization_channel));
  }
}
