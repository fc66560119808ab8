import { Component, input } from '@angular/core';
import type { MainPageBlock } from '../main-page.records';

@Component({ selector: 'main-page-block-text', template: '' })
export class MainPageBlockTextComponent {
  readonly block = input.required<MainPageBlock>();
}
