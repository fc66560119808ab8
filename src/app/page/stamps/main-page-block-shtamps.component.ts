/*
 * Passes the block and the isFromMain flag on unchanged to the component that picks the layout,
 * and attaches the block's element_code to it as the metrica id. It holds no logic or state of its
 * own.
 */
import { Component, input } from '@angular/core';
import { MetricaIdDirective } from '../../core/metrica/metrica-id.directive';
import type { MainPageBlock } from '../../state/main-page/main-page.records';
import { RedesignedBlockShtampsComponent } from './redesigned-block-shtamps.component';

/** The customer's stamps and subscriptions, on the main page and in the profile. */
@Component({
  selector: 'main-page-block-shtamps',
  imports: [MetricaIdDirective, RedesignedBlockShtampsComponent],
  template: `
    <redesigned-block-shtamps
      [block]="block()"
      [isFromMain]="isFromMain()"
      [appMetricaId]="block().element_code"
    />
  `,
})
export class MainPageBlockShtampsComponent {
  readonly block = input.required<MainPageBlock>();
  readonly isFromMain = input(false);
}
