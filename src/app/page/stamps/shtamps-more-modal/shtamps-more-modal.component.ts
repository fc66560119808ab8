/*
 * Forwards title, groups and kind unchanged to the component that draws the sheet. The dollar sign
 * is part of the input names, so code that binds them by name must include it. Unset inputs mean
 * an empty sheet for stamps.
 */
import { Component, input } from '@angular/core';
import { MarketingPageVisit } from '../../../core/marketing/marketing-page-visit';
import type { ShtampType, ShtampsModalGroup } from '../shtamps.records';
import { DefaultShtampsMoreModalComponent } from './default-shtamps-more-modal.component';

/** All about the customer's stamps, or all about his subscriptions. */
@MarketingPageVisit('shtamps-more-modal')
@Component({
  selector: 'shtamps-more-modal',
  imports: [DefaultShtampsMoreModalComponent],
  template: '<zk-default-shtamps-more-modal [title]="$title()" [data]="$data()" [type]="$type()" />',
})
export class ShtampsMoreModalComponent {
  readonly $title = input('');
  readonly $data = input<ShtampsModalGroup[]>([]);
  readonly $type = input<ShtampType>('shtamp');
}
