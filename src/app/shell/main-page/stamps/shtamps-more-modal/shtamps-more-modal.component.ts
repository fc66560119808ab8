/*
 * Frames a list of stamp groups as a sheet with a close button in its footer. The three inputs
 * pass unchanged to the inner component, which does the drawing, while closing goes through the
 * navigation service.
 */
import { Component, inject, input } from '@angular/core';
import { NavigationService } from '../../../../core/navigation/navigation.service';
import { VarTextPipe } from '../../../../core/texts/var-text.pipe';
import { MarketingPageVisit } from '../../../../core/marketing/marketing-page-visit';
import type { ShtampType, ShtampsModalGroup } from '../shtamps.records';
import { DefaultShtampsMoreModalComponent } from './default-shtamps-more-modal.component';

/** All about the customer's stamps, or all about his subscriptions. */
@MarketingPageVisit('shtamps-more-modal')
@Component({
  selector: 'shtamps-more-modal',
  imports: [DefaultShtampsMoreModalComponent, VarTextPipe],
  template: `
    <zk-default-shtamps-more-modal [title]="$title()" [data]="$data()" [type]="$type()" />
    <footer class="sheet-footer">
      <button type="button" class="button button-main" (click)="closeModal()">
        {{ 'global.closeLabel' | var_text }}
      </button>
    </footer>
  `,
})
export class ShtampsMoreModalComponent {
  /**
   * The dollar sign is part of the input's public name, so whoever opens the sheet has to pass
   * $title; without it the heading is empty.
   */
  readonly $title = input('');
  readonly $data = input<ShtampsModalGroup[]>([]);
  readonly $type = input<ShtampType>('shtamp');
  private readonly navigation = inject(NavigationService);

  /**
   * The promise settles once the navigation service has finished closing.
   */
  async closeModal(): Promise<void> {
    await this.navigation.closeModal();
  }
}
