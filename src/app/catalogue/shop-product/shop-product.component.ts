import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, output, signal } from '@angular/core';
import type { ProductRow } from '../../core/api/records/product';
import { CartAddSource } from '../../core/codes/cart-add-source';
import { cleanWords } from '../../core/texts/clean-words';
import { PlainTextPipe } from '../../core/texts/plain-text.pipe';
import { PricePipe } from '../../core/texts/price.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { roundToHundredths } from '../../state/library/round';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { CatalogUtilsService, type CatalogueViewType } from '../../state/products/catalog-utils.service';
import { ProductFactoryService } from '../../state/products/product-factory.service';
import { findShown, getPriceUnit, isCountedByWeight, isSoldOut } from '../../state/products/product-rules';
import { isShortOfStock } from '../../state/shop-cart/is-short-of-stock';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { highlight } from '../highlight';
import { LeaveSearchDirective } from '../leave-search.directive';
import { ProductQuantityIncrementerComponent } from '../product-quantity-incrementer/product-quantity-incrementer.component';
import { ShopBadgeComponent } from '../shop-badge/shop-badge.component';

/** Two in a row, one in a row, or several in a row that swipes. */
export type ProductTileShape = CatalogueViewType | 'small';

const looks = {
  column: { class: 'product-tile', ratio: 2, format: 'jpg' },
  row: { class: 'product-wide', ratio: 1, format: 'png' },
  small: { class: 'product-small', ratio: 1.2, format: 'jpg' },
} as const;

/** A product in a list: what it looks like, what it costs, and how much of it is in the cart. */
@Component({
  selector: 'app-shop-product',
  imports: [
    NgTemplateOutlet,
    PictureViewerComponent,
    PlainTextPipe,
    PricePipe,
    ProductQuantityIncrementerComponent,
    ShopBadgeComponent,
  ],
  templateUrl: './shop-product.component.html',
  styleUrl: './shop-product.component.scss',
  hostDirectives: [{ directive: LeaveSearchDirective, inputs: ['isSearchFocus'] }],
  host: {
    '(click)': 'onTap($event)',
    '(animationend)': '$isJustAdded.set(false)',
    '[style.--picture-fit]': '$pictureFit()',
  },
})
export class ShopProductComponent {
  readonly productRow = input.required<ProductRow>();
  readonly viewType = input<ProductTileShape>('column');
  readonly search = input('');
  readonly cartAddSource = input<CartAddSource>(CartAddSource.CATALOGUE_DEFAULT);
  /** The source for products that are added in their card, where analytics counts those apart. */
  readonly cardAddSource = input<CartAddSource>();
  /** Loads the whole product, where the list knows no more than its tiles show. */
  readonly completeRow = input<(row: ProductRow) => Promise<ProductRow | undefined>>(async (row) => row);
  readonly addEvent = output<void>();
  readonly openEvent = output<void>();

  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly productFactoryService = inject(ProductFactoryService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly catalogUtilsService = inject(CatalogUtilsService);
  private isBusy = false;

  /** With what the cart knows: the menu may list a dish that this café refuses once it is in the cart. */
  protected readonly $row = computed(() => {
    const row = this.productRow();
    const refused = this.$lines().filter((line) => line.product.active === false && !isShortOfStock(line));
    if (!refused.length || refused.length < this.$lines().length) return row;
    const { error_message } = refused[0].product;
    return { ...row, product: { ...row.product, is_active: false, error_message } };
  });
  protected readonly $product = computed(() => this.$row().product);
  /** Nothing for a name that is plain text: cleaning markup takes longer than all the rest of a tile. */
  protected readonly $nameMarkup = computed(() => {
    const { name } = this.productRow();
    return this.search() || /[<&]/.test(name) ? highlight(cleanWords(name), this.search()) : null;
  });
  protected readonly $sizes = computed(() => this.productRow().product.children ?? []);
  protected readonly $shown = computed(() => findShown(this.$product()));
  private readonly $lines = computed(() => {
    const lines = this.orderCartStateService.$products();
    const sold = this.$sizes().length ? this.$sizes() : [this.productRow().product];
    return sold.flatMap(({ id }) => lines[id] ?? []);
  });
  protected readonly $count = computed(() => sum(this.$lines().map(({ count }) => count)));
  protected readonly $isSoldOut = computed(() => isSoldOut(this.$row()));
  protected readonly $canAdd = computed(
    () => !this.$isSoldOut() && !this.shopSettingsStateService.$settings().hideMobileAppCart,
  );
  /** A wide tile has no plus of its own until the first one is in the cart. */
  protected readonly $isPriceButton = computed(
    () => this.viewType() === 'row' && this.$canAdd() && !this.$count(),
  );
  /** The counter slides in only in answer to a tap on this tile. */
  protected readonly $isJustAdded = signal(false);

  protected readonly $isSearching = signal(false);

  protected readonly $shape = computed(() => looks[this.viewType()].class);
  protected readonly $pictureBox = computed(() => ({ image_ratio: looks[this.viewType()].ratio }));
  protected readonly $images = computed(() =>
    this.productFactoryService.getImagesArray(this.$shown(), looks[this.viewType()].format),
  );
  protected readonly $pictureFit = computed(() =>
    this.viewType() === 'row' && this.appSettingsStateService.isContainImageDisplayInCatalog
      ? 'contain'
      : null,
  );

  protected readonly getPriceUnit = getPriceUnit;
  private readonly $isWeighed = computed(() => isCountedByWeight(this.$shown()));
  /** A wide tile has room for what all in the cart costs, and beside a weight any other price would mislead. */
  private readonly $isSumShown = computed(
    () => this.$count() > 0 && (this.viewType() === 'row' || this.$isWeighed()),
  );
  protected readonly $price = computed(() =>
    this.$isSumShown() ? sum(this.$lines().map((line) => line.sum)) : getPriceUnit(this.$shown(), true),
  );
  protected readonly $oldPrice = computed(() => {
    const oldPrice = this.$isSoldOut() ? 0 : this.findOldPrice();
    // The old price is without modifiers, and so may be lower than the present one with them.
    return oldPrice > this.$price() ? oldPrice : 0;
  });
  protected readonly $unit = computed(() => this.catalogUtilsService.getUnitOfTheProduct(this.$shown()));
  /** What the price buys where nobody gets less. In the cart, the counter tells how much it is. */
  protected readonly $portion = computed(() => {
    if (!this.$isWeighed() || this.$isSoldOut() || this.$count()) return '';
    const portion = this.catalogUtilsService.getUnitOfTheProduct(this.$shown(), true);
    return portion === this.$unit() ? '' : portion;
  });
  protected readonly $soldOutText = computed(
    () =>
      (this.viewType() === 'row' && this.$product().error_message) ||
      this.variablesStateService.getVariable('shop.product.unAvailableMessage'),
  );

  /**
   * The name is a button of its own. What lies around it is larger to the finger and nothing to a keyboard. Beside price
   * and counter, a tap was meant for one of their buttons.
   */
  protected onTap({ target }: Event): void {
    const place = (target as Element).closest(
      'button, .counter, .product-buy, .product-picture, .product-text',
    );
    const isCounter = place?.matches('.counter') && this.$sizes().length;
    if (isCounter || place?.matches('.product-picture, .product-text')) void this.openProductModal();
  }

  protected openProductModal(): Promise<void> {
    return this.withProduct((row) => this.open(row));
  }

  /** Adds what needs no choice, and opens everything else. */
  protected onProductPriceClick(): Promise<void> {
    return this.withProduct(async (row) => {
      const { hasModifiers, hasKit, hasChildren } = this.catalogUtilsService.getProductCharacteristics(row);
      if (hasModifiers || hasKit || hasChildren) return this.open(row);
      if (
        !(await this.catalogUtilsService.checkProduct(row)) ||
        !(await this.catalogUtilsService.checkService(row.product))
      )
        return;
      if (!this.catalogUtilsService.hasEnoughStockCount(row.product, this.$count())) {
        await this.catalogUtilsService.showStockCountError();
        return;
      }
      this.$isJustAdded.set(true);
      this.shopCartStateService.handleAddItem({ product: row.product, cartAddSource: this.cartAddSource() });
      void this.shopCartStateService.remoteCalcCart();
      this.addEvent.emit();
    });
  }

  private findOldPrice(): number {
    const { old_price = 0, quantity_min } = this.$shown();
    if (this.$isWeighed()) return this.$count() ? 0 : roundToHundredths(old_price * (quantity_min || 1));
    if (!this.$count()) return old_price;
    return this.viewType() === 'row' ? roundToHundredths(old_price * this.$count()) : 0;
  }

  private open(productRow: ProductRow): Promise<void> {
    this.openEvent.emit();
    return this.catalogUtilsService.openProductModal({
      productRow,
      viewType: this.catalogUtilsService.getViewType(),
      hideProduct: productRow.product.is_hidden,
      cartAddSource: this.cardAddSource() ?? this.cartAddSource(),
    });
  }

  /** The check may open sheets and ask questions: a second tap must not do it all again. */
  private async withProduct(action: (row: ProductRow) => Promise<void>): Promise<void> {
    if (this.isBusy) return;
    this.isBusy = true;
    try {
      this.$isSearching.set(true);
      const row = await this.completeRow()(this.$row());
      this.$isSearching.set(false);
      if (row) await action(row);
    } finally {
      this.isBusy = false;
    }
  }
}

const sum = (values: number[]) => values.reduce((total, value) => roundToHundredths(total + value), 0);
