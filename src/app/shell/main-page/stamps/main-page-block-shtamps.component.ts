/*
 * Takes block and isFromMain as inputs and renders nothing, since its template is empty.
 */
import { Component, input } from '@angular/core';
import type { MainPageBlock } from '../main-page.records';

@Component({ selector: 'main-page-block-shtamps', template: '' })
export class MainPageBlockShtampsComponent {
  readonly block = input.required<MainPageBlock>();
  readonly isFromMain = input(false);
}
