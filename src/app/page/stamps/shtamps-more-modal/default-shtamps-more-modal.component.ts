/*
 * Holds the content of the sheet: it takes the prepared groups, limits those of stamps, and leaves
 * the drawing to one component for each kind. It also leads on to the list of sale points.
 */
import { Component, OnInit, inject, input, signal } from '@angular/core';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { OrgService } from '../../../core/org/org.service';
import { SheetComponent } from '../../../core/overlay/sheet.component';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import type { ShtampType, ShtampsModalGroup } from '../shtamps.records';
import { BlockShtampComponent } from './block-shtamp.component';
import { BlockSubscriptionComponent } from './block-subscription.component';

const MAX_STAMP_GROUPS = 3;

@Component({
  selector: 'zk-default-shtamps-more-modal',
  imports: [BlockShtampComponent, BlockSubscriptionComponent, SheetComponent, VarTextPipe],
  templateUrl: './default-shtamps-more-modal.component.html',
  styleUrl: './default-shtamps-more-modal.component.scss',
})
export class DefaultShtampsMoreModalComponent implements OnInit {
  readonly title = input('');
  readonly data = input<ShtampsModalGroup[]>([]);
  readonly type = input<ShtampType>('shtamp');
  private readonly navigationService = inject(NavigationService);

  protected readonly isGantermolo = inject(OrgService).isGantermolo;
  protected readonly $outputData = signal<ShtampsModalGroup[]>([]);

  ngOnInit(): void {
    // Inputs are not yet set in the constructor, so they are read here, and only once: later
    // changes of data or type do not reach $outputData.
    const groups = this.data();
    this.$outputData.set(this.type() === 'shtamp' ? groups.slice(0, MAX_STAMP_GROUPS) : groups);
  }

  protected async openSalePoints(): Promise<void> {
    // The sheet closes only after salePointList has resolved; if that rejects, it stays open.
    await this.navigationService.salePointList();
    await this.navigationService.closeModal();
  }
}
