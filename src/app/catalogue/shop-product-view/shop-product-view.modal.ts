/*
 * Shows one product in a sheet, gathers the chosen size, modifiers and combo parts, and either
 * puts them into the cart or hands the modifiers back to the opener. The product comes from an
 * input or is looked up in ngOnInit, and the rest follows through signals: $mainProduct yields
 * $_product, and a change of $_product empties $choice and $kitItems until the child components
 * report again. goToCart and closeModalForKit both stop at $isComplete and point to what is
 * missing. Before anything enters the cart, prepareOrder has to settle the brand and the order
 * type.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  OnInit,
  computed,
  inject,
  input,
  linkedSignal,
} from '@angular/core';
import type { ProductModel, ProductSize } from '../../core/api/records/product';
import { AuthService } from '../../core/auth/auth.service';
import type { CartAddSource } from '../../core/codes/cart-add-source';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { type KitItems, isItemComplete, toKitSelection } from '../../state/modifiers/kit-selection';
import { OrderService } from '../../state/order/order.service';
import { CatalogUtilsService, type CatalogueViewType } from '../../state/products/catalog-utils.service';
import { ProductInfoStateService } from '../../state/products/product-info-state.service';
import { findShown } from '../../state/products/product-rules';
import type { ExactAddition } from '../../state/shop-cart/exact-count';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { RelatedRecommendationComponent } from '../related-recommendation/related-recommendation.component';
import { showMissing } from '../show-missing';
import { ShopProductInfoComponent } from '../shop-product-info/shop-product-info.component';
import { ShopProductKitComponent } from '../shop-product-kit/shop-product-kit.component';
import {
  type ModifiersChange,
  ShopProductModifiersComponent,
} from '../shop-product-modifiers/shop-product-modifiers.component';
import { PlaceToCartComponent } from './place-to-cart.component';
import { ProductInfoSkeletonComponent } from './product-info-skeleton.component';

/** The card of a product: the customer chooses a size and what belongs to it, and puts it into the cart. */
@MarketingPageVisit('shop-product-view-modal')
@Component({
  selector: 'app-shop-product-view-modal',
  imports: [
    ProductInfoSkeletonComponent,
    PlaceToCartComponent,
    RelatedRecommendationComponent,
    SheetComponent,
    ShopProductInfoComponent,
    ShopProductKitComponent,
    ShopProductModifiersComponent,
    VarTextPipe,
  ],
  templateUrl: './shop-product-view.modal.html',
  styleUrl: './shop-product-view.modal.scss',
  host: { '[class.with-suggestions]': '$hasSuggestions()' },
})
export class ShopProductViewModal implements OnInit {
  /** What the opener knows is there at once; a product of which he has only the id is looked up. */
  readonly product = input<ProductModel>();
  /**
   * Read only when no product is given.
   */
  readonly productId = input('');
  /**
   * Serves the lookup by id, and tells prepareOrder which brand the product belongs to.
   */
  readonly showCaseId = input('');
  readonly fromCart = input(false);
  /**
   * Makes prepareOrder open the menu before anything is added, unless fromCart is set as well.
   */
  readonly fromMainRecommendation = input(false);
  /** Only the modifiers of a part of a combo are chosen here, and handed back. */
  readonly fromKit = input(false);
  readonly comboProductId = input('');
  readonly groupId = input('');
  readonly viewType = input<CatalogueViewType>();
  readonly hideProduct = input(false);
  readonly cartAddSource = input.required<CartAddSource>();

  private readonly alertService = inject(AlertService);
  private readonly authService = inject(AuthService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  /**
   * The plain element, needed to scroll to a missing choice and to tell whether the sheet is still
   * in the document.
   */
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderService = inject(OrderService);
  private readonly productInfoStateService = inject(ProductInfoStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly catalogUtilsService = inject(CatalogUtilsService);

  /**
   * Follows the input, but stays writable so that ngOnInit can put in a product it has looked up.
   */
  protected readonly $mainProduct = linkedSignal(() => this.product());
  protected readonly $sizes = computed(() => this.$mainProduct()?.children ?? []);
  /** What is put into the cart: the product itself, or one of its sizes. */
  protected readonly $_product = linkedSignal(() => {
    // Gives the starting choice only; clickSizeHandler overwrites it, and that lasts until
    // $mainProduct changes. It is undefined while the product is being looked up.
    const product = this.$mainProduct();
    return product && withPromoId(findShown(product));
  });
  protected readonly $hasSuggestions = computed(() => this.authService.isLogged && !this.fromKit());
  protected readonly $isCartHidden = computed(
    () => this.shopSettingsStateService.$settings().hideMobileAppCart,
  );

  /** Each size has a choice of its own, and cannot be ordered before that is known. */
  protected readonly $choice = linkedSignal<ProductModel | undefined, ModifiersChange | null>({
    source: this.$_product,
    // Null stands for not yet reported and keeps $isComplete false. Without this reset the
    // modifiers of the previous size would be ordered with the new one.
    computation: () => null,
  });
  private readonly $kitItems = linkedSignal<ProductModel | undefined, KitItems | undefined>({
    source: this.$_product,
    // Stays undefined for a product without combo parts; $kit is then undefined too, and
    // $isComplete has no parts to check.
    computation: () => undefined,
  });
  protected readonly $kit = computed(() => {
    const items = this.$kitItems();
    return items && toKitSelection(items);
  });
  /**
   * Needs a valid report of the modifiers, and no chosen part that is incomplete. A group without
   * an item passes: with { first: undefined } only the modifiers decide.
   */
  protected readonly $isComplete = computed(
    () =>
      !!this.$choice()?.isModifiersValid &&
      Object.values(this.$kitItems() ?? {}).every((item) => !item || isItemComplete(item)),
  );
  /**
   * A plain field rather than a signal, because goToCart must see it at once and nothing is
   * derived from it.
   */
  private isBusy = false;

  async ngOnInit(): Promise<void> {
    if (!this.product()) {
      const found = await this.libraryFunctionService.getProductFromProductId(
        this.destroyRef,
        this.productId(),
        this.showCaseId(),
      );
      if (!found) {
        // A failed request has shown its own alert.
        if (!this.productInfoStateService.$isErrorResponse()) {
          void this.alertService.error(this.variablesStateService.getVariable('shop.product.notFoundError'));
        }
        // The sheet closes only after this resolves, and ngOnInit ends here, as the lines below
        // need a product.
        await this.alertService.allAnswered();
        await this.navigationService.closeModal();
        return;
      }
      // $_product is derived anew from this, which is why it may be read without a check below.
      this.$mainProduct.set(found);
    }
    // Takes the product without withPromoId, so suggestions are fetched by its own id, whereas the
    // metrics get the id it has in the cart.
    const { id, name = '' } = findShown(this.$mainProduct()!);
    // Not awaited: the card is usable before the suggestions arrive.
    if (this.$hasSuggestions()) void this.productInfoStateService.fetchRecommendation(id, this.destroyRef);
    void this.metricaService.openProductCard(this.$_product()!.id, name);
  }

  protected clickSizeHandler(size: ProductSize): void {
    // Also empties $choice and $kitItems, which have $_product as their source. Setting the very
    // same object again changes nothing and keeps both.
    this.$_product.set(size);
  }

  protected onModifiersChange(choice: ModifiersChange): void {
    this.$choice.set(choice);
  }

  protected onKitGroupsChange(items: KitItems): void {
    this.$kitItems.set(items);
  }

  /**
   * Takes what the cart button hands over, product and count included, and adds only the source of
   * the addition to it.
   */
  protected async goToCart(addition: ExactAddition): Promise<void> {
    if (!this.$isComplete()) {
      showMissing(this.host);
      return;
    }
    // Ignores a second tap while the first one still asks for the order type, or the sheet closes.
    if (this.isBusy) return;
    // Set before the first await, so a second tap in the same turn already finds it.
    this.isBusy = true;
    try {
      // The service check is asked only when the order is prepared. A refusal by either leaves the
      // sheet open and the cart as it was.
      if (!(await this.prepareOrder()) || !(await this.catalogUtilsService.checkService(addition.product)))
        return;
      this.shopCartStateService.setExactCount({ ...addition, cartAddSource: this.cartAddSource() });
      // Runs after the cart has changed, and is not awaited so that the sheet need not stay open
      // for the answer.
      void this.shopCartStateService.remoteCalcCart();
      // A page that has opened meanwhile may have removed this sheet: another one is on top then.
      if (this.host.isConnected) await this.navigationService.closeModal();
    } finally {
      // Reached after a refusal or an error as well; otherwise the button would stay dead for the
      // rest of the sheet's life.
      this.isBusy = false;
    }
  }

  /**
   * The modifiers travel back as the argument of closeModal, and the cart is not touched.
   */
  protected closeModalForKit(): void {
    if (this.$isComplete()) void this.navigationService.closeModal(this.$choice()?.modifiers);
    else showMissing(this.host);
  }

  /**
   * Resolves to true when the addition may go on. The brand of the cart is compared after
   * chooseBrand, since its consent alone doesn't prove a switch: with brandId sweets and a cart of
   * rolls the result is false, and setupOrderType is not called.
   */
  private async prepareOrder(): Promise<boolean> {
    const { isBrandsEnabled } = this.shopSettingsStateService.$settings();
    // False while brands are switched off, and empty for a showcase without a brand; either way
    // the brand checks are passed over.
    const brandId =
      isBrandsEnabled && this.shopSettingsStateService.getBrandIdByShowCaseId(this.showCaseId());
    if (this.fromMainRecommendation() && !this.fromCart()) {
      await this.navigationService.shopCategoryList();
      // A guest ends here with the menu open, while a customer who is logged in goes on to the
      // checks below.
      if (!this.authService.isLogged) return false;
    } else if (brandId && !(await this.orderService.chooseBrand(brandId))) {
      return false;
    }
    // The customer may have kept an order of another brand, which doesn't sell this.
    return (!brandId || this.cartStore.cartBrandId === brandId) && this.orderService.setupOrderType(true);
  }
}

/** In the cart a product given for a promo code goes by an id of its own. */
function withPromoId(product: ProductModel): ProductModel {
  // Copies the product, so the object from the catalogue keeps its own id. Both fields are needed:
  // a promotional product without promo_id stays as it is.
  return product.is_promotional && product.promo_id ? { ...product, id: product.promo_id } : product;
}
