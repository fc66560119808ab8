import { Component, input } from '@angular/core';
import type { MainPageBlock } from '../main-page.records';

@Component({ selector: 'main-page-block-with-buttons', template: '' })
export class MainPageBlockWithButtonsComponent {
  readonly block = input.required<MainPageBlock>();
}
