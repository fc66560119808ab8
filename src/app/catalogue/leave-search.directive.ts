import { Directive, ElementRef, inject, input } from '@angular/core';

/** What a tap presses all the same: the counter of a narrow tile, and the price of a wide one. */
const PRESSED_AT_ONCE = '.product-tile app-product-quantity-incrementer, .price-button';

/** A tap that only takes the focus from the search bar, to see what was found, does nothing else. */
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
