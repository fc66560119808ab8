import {
  Component,
  Injector,
  afterNextRender,
  computed,
  inject,
  input,
  linkedSignal,
  output,
  untracked,
} from '@angular/core';
import type { KitSelection, ModifierSelection, ProductModel } from '../../core/api/records/product';
import { ClosesSheetDirective } from '../../core/overlay/closes-sheet.directive';
import { PricePipe } from '../../core/texts/price.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { isCountedByWeight, isOffered, stepOf } from '../../state/products/product-rules';
import type { ExactAddition } from '../../state/shop-cart/exact-count';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';
import { QuantityIncrementerComponent } from '../quantity-incrementer/quantity-incrementer.component';

/** The foot of a product card: how many, and into the cart for the price that the cart will show. */
@Component({
  selector: 'footer[app-place-to-cart]',
  imports: [ClosesSheetDirective, PricePipe, QuantityIncrementerComponent, VarTextPipe],
  templateUrl: './place-to-cart.component.html',
})
export class PlaceToCartComponent {
  readonly product = input.required<ProductModel>();
  readonly isSize = input(false);
  readonly modifiers = input<ModifierSelection>();
  readonly kit = input<KitSelection>();
  /** Whether all is chosen that the kitchen has to know. */
  readonly isComplete = input(false);
  /** Also when something is still to be chosen, so that the customer can be told what. */
  readonly placeEvent = output<ExactAddition>();

  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly injector = inject(Injector);
  private readonly catalogUtilsService = inject(CatalogUtilsService);

  protected readonly $currentCounter = linkedSignal(() => {
    const product = this.product();
    const least = product.quantity_min || (this.isSize() ? 0 : 1);
    return (
      untracked(() => this.shopCartStateService.countProduct(product.id)) || Math.max(least, stepOf(product))
    );
  });
  protected readonly $step = computed(() => stepOf(this.product()));
  protected readonly $unit = computed(() => {
    const { unit = '' } = this.product();
    return unit === 'шт' ? '' : unit;
  });
  /** A weighed product is counted in portions, and the customer thinks in kilograms. */
  protected readonly $weight = computed(() =>
    isCountedByWeight(this.product())
      ? this.catalogUtilsService.getWeightCount(this.product(), this.$currentCounter())
      : '',
  );
  private readonly $addition = computed(() => ({
    product: this.product(),
    count: this.$currentCounter(),
    modifiers: this.modifiers(),
    kit: this.kit(),
  }));
  protected readonly $price = computed(() => this.shopCartStateService.sumOfExactCount(this.$addition()));

  protected readonly $isOffered = computed(() => isOffered(this.product()) && !this.product().is_promotional);
  protected readonly $isDisabledButtons = computed(() => !this.$isOffered() || !this.isComplete());
  protected readonly $hasProductStockCount = computed(() =>
    this.catalogUtilsService.hasEnoughStockCount(this.product(), this.$currentCounter()),
  );
  protected readonly Infinity = Infinity;

  protected incCounter(count: number): void {
    const { quantity_min = 0 } = this.product();
    if (this.$hasProductStockCount()) this.$currentCounter.set(Math.max(count, quantity_min));
    else void this.catalogUtilsService.showStockCountError();
  }

  protected decCounter(count: number): void {
    const { quantity_min = 0 } = this.product();
    this.$currentCounter.set(count < quantity_min ? 0 : count);
  }

  /** Waits for the next drawing: on a slow phone, the size tapped just before may not have arrived here yet. */
  protected place(): void {
    afterNextRender({ read: () => this.placeEvent.emit(this.$addition()) }, { injector: this.injector });
  }
}
