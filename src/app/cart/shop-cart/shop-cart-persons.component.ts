/*
 * Shows the number of persons with buttons to raise and lower it. The number comes from the parent
 * and the taps go to the cart's state service, so the row changes only once the parent passes a
 * new number. It cannot be lowered below one.
 */
import { Component, inject, input } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { QuantityIncrementerComponent } from '../../catalogue/quantity-incrementer/quantity-incrementer.component';
import { ShopCartStateService } from '../../state/shop-cart/shop-cart-state.service';

/** For how many the table is laid. */
@Component({
  selector: 'app-shop-cart-persons',
  imports: [QuantityIncrementerComponent, VarTextPipe],
  template: `
    <span class="row-text">{{ 'shop.cart.cutleryCountTitle' | var_text }}</span>
    <app-quantity-incrementer
      [subject]="'shop.cart.cutleryCountTitle' | var_text"
      [value]="persons()"
      [min]="1"
      [max]="Infinity"
      [decrementDisabled]="persons() <= 1"
      (increment)="shopCartStateService.increasePersons()"
      (decrement)="shopCartStateService.decreasePersons()"
    />
  `,
  styles: `
    :host {
      flex-wrap: wrap;
      justify-content: flex-end;
    }

    .row-text {
      flex: 1 1 7rem;
    }
  `,
  host: { class: 'row' },
})
export class ShopCartPersonsComponent {
  readonly persons = input(1);
  protected readonly shopCartStateService = inject(ShopCartStateService);
  /**
   * Templates see only the members of their component, not globals; this one lets the upper limit
   * be left open.
   */
  protected readonly Infinity = Infinity;
}
