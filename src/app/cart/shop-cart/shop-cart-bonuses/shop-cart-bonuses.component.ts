import { Component, computed, inject, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { OrgService } from '../../../core/org/org.service';
import { numberText } from '../../../core/texts/numbers';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { CartStateService } from '../../../state/cart/cart-state.service';
import { ShopCartStateService } from '../../../state/shop-cart/shop-cart-state.service';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';

const LONGEST = 6;

/** Lets the customer pay a part of the order with bonuses. The backend decides how many it takes. */
@Component({
  selector: 'app-shop-cart-bonuses',
  imports: [VarTextPipe],
  templateUrl: './shop-cart-bonuses.component.html',
  styles: `
    // Without a frame, a value that can't be changed doesn't look like a field.
    .field:has([readonly]) {
      border: 0;
      background: none !important;
      box-shadow: none !important;
    }
  `,
})
export class ShopCartBonusesComponent {
  protected readonly isGantermolo = inject(OrgService).isGantermolo;
  private readonly shopCartStateService = inject(ShopCartStateService);
  private readonly cartStateService = inject(CartStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  protected readonly $allowChange = computed(
    () => this.shopSettingsStateService.$settings().allowChangeWriteOffBonusAmount,
  );
  protected readonly $maxWriteOffBonus = computed(() => this.cartStateService.calcedCart.maxWriteOffBonus);
  protected readonly numberText = numberText;
  /** What the customer has typed, until the backend says what it makes of it. */
  private readonly $typed = signal<string | null>(null);
  protected readonly $bonuses = computed(() => {
    const { calcedCart, writeOffBonus } = this.cartStateService;
    // In a field that can't be changed, a 0 is shown as well.
    if (!this.$allowChange()) return String(calcedCart.writeOffBonus ?? '');
    return this.$typed() ?? (writeOffBonus ? String(calcedCart.writeOffBonus || writeOffBonus) : '');
  });
  private readonly $isRefused = signal(false);
  protected readonly $isApplied = computed(() => this.cartStateService.writeOffBonus > 0);
  protected readonly $isTooMuch = computed(
    () =>
      (this.$isRefused() || this.$isApplied()) &&
      Number(this.$bonuses()) > (this.$maxWriteOffBonus() ?? Infinity),
  );

  constructor() {
    this.cartStateService.calcedCart$.pipe(takeUntilDestroyed()).subscribe(() => {
      if (this.$isApplied()) this.$typed.set(null);
    });
  }

  protected editBonuses(field: HTMLInputElement): void {
    const text = this.$bonuses();
    if (!text) {
      field.focus();
      return;
    }
    // With the keyboard gone the customer sees what it does to the sum.
    field.blur();
    if (Number(text) > (this.$maxWriteOffBonus() ?? Infinity)) this.$isRefused.set(true);
    else this.writeOff(Number(text));
  }

  protected changeWriteOfBonusText(field: HTMLInputElement): void {
    // The whole value is cleaned: phone keyboards don't tell the key, and a text may be pasted.
    field.value = field.value.replace(/\D/g, '').slice(0, LONGEST);
    this.$typed.set(field.value);
    this.$isRefused.set(false);
    if (this.$isApplied()) this.writeOff(0);
  }

  protected clearWriteOfBonus(): void {
    this.$typed.set(null);
    this.$isRefused.set(false);
    if (this.$isApplied()) this.writeOff(0);
  }

  private writeOff(bonuses: number): void {
    this.cartStateService.setWriteOffBonus(bonuses);
    void this.shopCartStateService.remoteCalcCart();
  }
}
