/*
 * Shows a cart row with the cutlery chosen so far and a button to choose or change it. The counts
 * come in through the input, and one computed text lists those above zero; the template uses that
 * text both as the line to show and to pick the button's label. The component changes no count
 * itself: a click only emits an event for the parent.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { Cutlery } from '../../core/api/records/cart';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { cutleryKinds } from '../cutlery/cutlery-kinds';

/** Which cutlery comes with the order, such as "Ложка - 1, Палочки - 3". */
@Component({
  selector: 'app-shop-cart-cutlery',
  imports: [VarTextPipe],
  template: `
    <span class="row-text">
      {{ 'shop.cart.cutleryTitle' | var_text }}
      @if ($chosen(); as chosen) {
        <small>{{ chosen }}</small>
      }
    </span>
    @let action = ($chosen() ? 'shop.cart.changeCutleryLabel' : 'shop.cart.chooseCutleryLabel') | var_text;
    <button
      type="button"
      class="field-button"
      [attr.aria-label]="action + ': ' + ('shop.cart.cutleryTitle' | var_text)"
      (click)="openCutleryEvent.emit()"
    >
      {{ action }}
    </button>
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
export class ShopCartCutleryComponent {
  readonly cutlery = input.required<Cutlery>();
  readonly openCutleryEvent = output<void>();

  private readonly variablesStateService = inject(VariablesStateService);
  /**
   * Kinds with a count of zero drop out. With nothing chosen the result is an empty string, which
   * is falsy, so the template leaves out the small line and offers to choose instead of to change.
   */
  protected readonly $chosen = computed(() =>
    cutleryKinds
      .filter(({ kind }) => this.cutlery()[kind] > 0)
      .map(
        ({ kind, textKey }) => `${this.variablesStateService.getVariable(textKey)} - ${this.cutlery()[kind]}`,
      )
      .join(', '),
  );
}
