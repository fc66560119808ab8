import { Component, DOCUMENT, ViewEncapsulation, inject } from '@angular/core';
import { restartLooks } from '../overlay/look-first';

/**
 * What pages and sheets behind the first screen share. Draws nothing: its styles hold for the whole page from the
 * moment that it exists.
 */
@Component({
  selector: 'app-screen-theme',
  template: '',
  styleUrls: [
    '../../../theme/fields.scss',
    '../../../theme/choices.scss',
    '../../../theme/values.scss',
    '../../../theme/pages.scss',
    '../../../theme/products.scss',
    '../../../theme/cart.scss',
    '../../../theme/sheets.scss',
    '../../../theme/notices.scss',
  ],
  encapsulation: ViewEncapsulation.None,
})
export class ScreenThemeComponent {
  constructor() {
    restartLooks(inject(DOCUMENT));
  }
}
