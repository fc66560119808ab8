import { Component, input } from '@angular/core';
import type { MainPageBlock } from '../main-page.records';

@Component({ selector: 'main-page-block-widget', template: '' })
export class MainPageBlockWidgetComponent {
  readonly block = input.required<MainPageBlock>();
  /** The block's place among all blocks of the page: several widgets need containers of their own. */
  readonly index = input(0);
}
