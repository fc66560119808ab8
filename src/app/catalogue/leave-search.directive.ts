import { Directive, ElementRef, inject, input } from '@angular/core';

/** These buttons work also with the tap that leaves the search: the counter and the price of a tile. */
const PRESSED_AT_ONCE = '.product-tile app-product-quantity-incrementer, .price-button';

/** The first tap after typing only takes the focus from the search bar, so that the keyboard goes. */
@Directive()
export class LeaveSearchDirective {
  readonly isSearchFocus = input(false);

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    let isLeaving = false;
    // By the time of the click the search bar has lost its focus already.
    host.addEventListener(
      'pointerdown',
      ({ target }) => (isLeaving = this.isSearchFocus() && !(target as Element).closest(PRESSED_AT_ONCE)),
      { capture: true },
    );
    host.addEventListener(
      'click',
      (event) => {
        if (isLeaving) event.stopImmediatePropagation();
        isLeaving = false;
      },
      { capture: true },
    );
  }
}
