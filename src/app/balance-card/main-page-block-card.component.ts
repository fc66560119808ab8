import { Component, input } from '@angular/core';
import type { MainPageBlock, MainPageData } from '../shell/main-page/main-page.records';

@Component({ selector: 'main-page-block-card', template: '' })
export class MainPageBlockCard {
  readonly block = input.required<MainPageBlock>();
  readonly data = input.required<MainPageData>();
}
