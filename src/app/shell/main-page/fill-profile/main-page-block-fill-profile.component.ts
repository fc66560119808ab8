import { Component, input } from '@angular/core';
import type { MainPageData } from '../main-page.records';

@Component({ selector: 'main-page-block-fill-profile', template: '' })
export class MainPageBlockFillProfileComponent {
  readonly data = input.required<MainPageData>();
}
