/*
 * Draws a line for each present, with its picture, its name and a button that opens the present
 * modal. It changes nothing in the cart itself: the delete button hands the present to the parent,
 * which asks the customer and does the removal.
 */
import { Component, inject, input, output } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import type { Present } from '../../state/presents/present';
import { ProductImagePipe } from '../../state/shop-cart/product-image.pipe';

/** What comes with the order for nothing. */
@Component({
  selector: 'app-shop-cart-presents',
  imports: [ProductImagePipe, VarTextPipe],
  template: `
    <ul class="card">
      @for (present of presents(); track $index) {
        <li class="cart-line" animate.leave="leaving">
          <span
            class="cart-line-picture"
            [class.whole]="isContainImageDisplay()"
            [style.background-image]="present | getProductImage"
          ></span>
          <div class="cart-line-text">
            <h2>{{ present.name }}</h2>
            <p class="cart-line-note">{{ 'modal.profilePresents.cartPresent.title' | var_text }}</p>
            <button type="button" class="text-button" (click)="navigationService.openPresentModal()">
              {{ 'shop.cart.presetLinkLabel' | var_text }}
            </button>
          </div>
          <button
            type="button"
            class="icon-button"
            [attr.aria-label]="('global.deleteLabel' | var_text) + ': ' + present.name"
            (click)="removePresentEvent.emit(present)"
          >
            <span class="app-icon app-icon-close"></span>
          </button>
        </li>
      }
    </ul>
  `,
})
export class ShopCartPresentsComponent {
  /**
   * Lines are tracked by their position, so the same present may stand in the list twice without
   * two lines sharing a key.
   */
  readonly presents = input<readonly Present[]>([]);
  readonly isContainImageDisplay = input(false);
  /**
   * Carries the whole present, of which the parent uses external_id to find the row in the cart.
   * The line stays until the parent passes a shorter list.
   */
  readonly removePresentEvent = output<Present>();
  protected readonly navigationService = inject(NavigationService);
}
