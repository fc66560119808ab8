/*
 * Draws the order types as a row of buttons and tells the parent which one was tapped, without
 * changing the type itself. The pressed button follows the order type state, so it moves once the
 * parent has set the new type there. Where no choices are left, one disabled button names the
 * current type, and without a current type nothing is drawn.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import type { OrderType } from '../../core/codes/order-type';
import { DeliveryOverrideFlagService } from '../../state/delivery-override/delivery-override-flag.service';
import { LibraryFunctionService } from '../../state/library/library-function.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';

/** Delivery, take-away and so on. Where there is nothing to choose it only says how the order is made. */
@Component({
  selector: 'app-shop-order-buttons-bar',
  template: `
    @if ($type(); as current) {
      <div class="segments" role="group" aria-label="Способ заказа">
        @for (type of $choices(); track type.code) {
          <button
            type="button"
            [attr.data-action]="getDataAction(type)"
            [attr.aria-pressed]="type.code === current.code"
            (click)="changeOrderTypeEvent.emit(type)"
          >
            {{ type.name }}
          </button>
        } @empty {
          <button type="button" disabled [attr.aria-pressed]="!isTypeGiven">{{ current.name }}</button>
        }
      </div>
    }
  `,
  styles: ':host { display: contents }',
})
export class ShopOrderButtonsBarComponent {
  /**
   * While this list is empty, for instance because nothing was passed yet, the template shows the
   * current type as a disabled button.
   */
  readonly orderTypes = input<readonly OrderType[]>([]);
  // The screen changes the type, because address, payment and price have to follow it.
  readonly changeOrderTypeEvent = output<OrderType>();

  private readonly libraryFunctionService = inject(LibraryFunctionService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  /** The showcase decides. */
  protected readonly isTypeGiven = inject(DeliveryOverrideFlagService).isNeedOverride;

  protected readonly $type = computed(() => this.orderTypeStateService.type);
  /**
   * Three types give three buttons, but a single one gives an empty list and so the disabled
   * button. isTypeGiven is read once at creation, so later changes come from the input.
   */
  protected readonly $choices = computed(() =>
    this.isTypeGiven || this.orderTypes().length === 1 ? [] : this.orderTypes(),
  );

  /**
   * The template can't reach a private service, so it asks through this method.
   */
  protected getDataAction(type: OrderType): string {
    return this.libraryFunctionService.getDataAction(type);
  }
}
