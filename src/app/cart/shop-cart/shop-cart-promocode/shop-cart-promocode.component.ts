/*
 * Takes a promo code from its field and works out what became of it. Entering, changing or
 * clearing it goes the same way: the code is stored in the cart state, then a new price is asked
 * for. Until the next calculated cart arrives, the old one is not read as an answer to the new
 * code.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { CartStateService } from '../../../state/cart/cart-state.service';
import { ShopCartStateService } from '../../../state/shop-cart/shop-cart-state.service';
import { promocodeState } from './promocode-state';

/** Takes the word of a promotion, and says at the field what it has brought. */
@Component({
  selector: 'app-shop-cart-promocode',
  imports: [VarTextPipe],
  templateUrl: './shop-cart-promocode.component.html',
  styles: `
    .wait {
      margin: var(--space-12);
    }
  `,
})
export class ShopCartPromocodeComponent {
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly cartStateService = inject(CartStateService);

  /**
   * Null means that the stored code is shown. An empty string does not fall back to it, so a field
   * the customer has emptied stays empty.
   */
  private readonly $typed = signal<string | null>(null);
  protected readonly $text = computed(() => this.$typed() ?? this.cartStateService.promocode);
  protected readonly $isApplied = computed(() => !!this.cartStateService.promocode);
  /** The promo code that the shown prices know of. */
  private readonly $pricedCode = signal('');
  protected readonly $isChecked = computed(() => this.$pricedCode() === this.cartStateService.promocode);
  protected readonly $state = computed(() =>
    this.$isApplied() && this.$isChecked() ? promocodeState(this.cartStateService.calcedCart) : undefined,
  );

  constructor() {
    // Notes the code in force when a calculated cart arrives; this is what ends the checking.
    this.cartStateService.calcedCart$
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.$pricedCode.set(this.cartStateService.promocode));
  }

  protected editPromocode(field: HTMLInputElement): void {
    const code = this.$text().trim();
    this.$typed.set(code || null);
    if (!code) {
      field.focus();
    } else if (code !== this.cartStateService.promocode) {
      // With the keyboard gone the customer sees what it does to the sum.
      field.blur();
      this.setPromocode(code);
    }
  }

  protected changePromocodeBonusText({ value }: HTMLInputElement): void {
    this.$typed.set(value);
    // Only the first changed letter gets here with a code applied, so typing on does not ask for a
    // price each time.
    if (this.$isApplied()) this.setPromocode('');
  }

  protected clearPromocodeBonus(): void {
    this.$typed.set(null);
    this.setPromocode('');
  }

  private setPromocode(code: string): void {
    this.cartStateService.setPromocode(code);
    void this.shopCartStateService.remoteCalcCart();
  }
}
