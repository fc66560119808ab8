/*
 * Puts a combo together from one product per group, prices it, and writes it into the cart. The
 * choice starts from the saved kit and is changed one group at a time through a nested sheet. The
 * count of chosen groups, the readiness and the price are all computed from that choice, and the
 * same addition that gives the price on the button is what goes into the cart. An incomplete combo
 * is never written: the customer is shown what is missing instead.
 */
import { Component, ElementRef, computed, inject, input, linkedSignal, signal } from '@angular/core';
import type { KitGroup, ProductModel } from '../../core/api/records/product';
import type { CartAddSource } from '../../core/codes/cart-add-source';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ClosesSheetDirective } from '../../core/overlay/closes-sheet.directive';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { PlainTextPipe } from '../../core/texts/plain-text.pipe';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { CutTextPipe } from '../../state/library/cut-text.pipe';
import { toKitSelection } from '../../state/modifiers/kit-selection';
import { ShopModifiersUtilsService } from '../../state/modifiers/shop-modifiers-utils.service';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { ProductFactoryService } from '../../state/products/product-factory.service';
import { isSoldOut } from '../../state/products/product-rules';
import { addToCart } from '../../state/shop-cart/change-cart';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ProductHeadComponent } from '../product-head/product-head.component';
import { showMissing } from '../show-missing';

/** A combo is put together here, one product from each group, and goes into the cart as a whole. */
@MarketingPageVisit('shop-product-view-combo-modal')
@Component({
  selector: 'app-shop-product-view-combo',
  imports: [
    ClosesSheetDirective,
    CutTextPipe,
    PictureViewerComponent,
    PlainTextPipe,
    PricePipe,
    ProductHeadComponent,
    SheetComponent,
    VarTextPipe,
  ],
  templateUrl: './shop-product-view-combo.modal.html',
  styleUrl: './shop-product-view-combo.modal.scss',
})
export class ShopProductViewComboModal {
  readonly product = input.required<ProductModel>();
  readonly cartAddSource = input.required<CartAddSource>();
  readonly viewType = input<CatalogueViewType>();
  readonly hideProduct = input(false);

  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly shopModifiersUtilsService = inject(ShopModifiersUtilsService);
  private readonly navigationService = inject(NavigationService);
  private readonly productFactoryService = inject(ProductFactoryService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  /** A combo that is sold out can be opened, but not ordered. */
  protected readonly $isSoldOut = computed(() => isSoldOut({ product: this.product() }));
  /**
   * A product without a kit gives an empty list, so the template and the counts need no check of
   * their own.
   */
  protected readonly $groups = computed(() => this.product().kit?.groups ?? []);
  /**
   * Holds the products by group id. It can be written after the start, and another product makes
   * it start over, dropping choices that were not put into the cart.
   */
  protected readonly $chosenKit = linkedSignal(() =>
    this.shopModifiersUtilsService.getKitItemsForProduct(this.product()),
  );
  /**
   * An entry without a product does not count as chosen.
   */
  protected readonly $chosenCount = computed(() => Object.values(this.$chosenKit()).filter(Boolean).length);
  /**
   * Each group has to be filled, also one that is not marked as required.
   */
  protected readonly $isComboReady = computed(() => this.$chosenCount() === this.$groups().length);
  /** How many are in the cart. It holds one choice for each combo, so a new one changes them all. */
  protected readonly $count = computed(() => this.shopCartStateService.countProduct(this.product().id));
  /**
   * Used both for the price and for the cart, so the two cannot differ in kit or count.
   */
  private readonly $addition = computed(() => ({
    product: this.product(),
    kit: toKitSelection(this.$chosenKit()),
    count: this.$count(),
  }));
  /**
   * The addition is put into an empty cart made for the purpose, so the sum is that of this combo
   * alone. With none in the cart it is the price of one; with three at 719.85 it is 2159.55.
   */
  protected readonly $kitTotal = computed(
    () => addToCart({ count: 0, sum: 0, products: {} }, this.$addition()).sum,
  );

  protected readonly $isCartHidden = computed(
    () => this.shopSettingsStateService.$settings().hideMobileAppCart,
  );
  /**
   * True from the tap on a group until its sheet has given an answer.
   */
  protected readonly $isChoosing = signal(false);

  /**
   * Opens the products of a group, and puts the one that comes back into the kit under the group's
   * id.
   */
  protected async addItem(group: KitGroup): Promise<void> {
    if (this.$isChoosing()) return;
    // Set before the wait, so a quick second tap opens no second sheet. It is released in finally,
    // because after a failed opening the groups would otherwise stay blocked.
    this.$isChoosing.set(true);
    const item = await this.navigationService
      .openShopProductViewComboItemModal<ProductModel>({
        group,
        selectedProduct: this.$chosenKit()[group.id],
        comboProductId: this.product().id,
        cartAddSource: this.cartAddSource(),
      })
      .finally(() => this.$isChoosing.set(false));
    // The answer can be undefined, null or an empty object, and then the earlier product stays.
    // The kit is copied, since a signal does not notice a change inside the same object.
    if (item?.id) this.$chosenKit.update((kit) => ({ ...kit, [group.id]: item as ProductModel }));
  }

  protected getImages(item: ProductModel): string[] {
    return this.productFactoryService.getImagesArray(item);
  }

  protected addToCart(): void {
    // The sheet stays open here, so the customer can go on choosing.
    if (!this.$isComboReady()) {
      showMissing(this.host);
      return;
    }
    // A combo that is already in the cart is changed in place with its present count, so three
    // stay three and all get the new kit. Otherwise it is added.
    if (this.$count()) this.shopCartStateService.handleUpdateMetrics(this.$addition());
    else this.shopCartStateService.add(this.$addition());
    // Comes after the local change, so that the calculation starts from the new cart. It is not
    // awaited, and the sheet closes without waiting for the reply.
    void this.shopCartStateService.remoteCalcCart();
    void this.navigationService.closeModal();
  }
}
