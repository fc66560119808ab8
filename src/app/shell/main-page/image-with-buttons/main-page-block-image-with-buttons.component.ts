import { Component, input } from '@angular/core';
import type { MainPageBlock } from '../main-page.records';

@Component({ selector: 'main-page-block-image-with-buttons', template: '' })
export class MainPageBlockImageWithButtonsComponent {
  readonly block = input.required<MainPageBlock>();
}
