/*
 * Shows the subscription groups it is given, and keeps the open or closed state of each one's
 * rules on the entry itself.
 */
import { Component, input } from '@angular/core';
import { readMoment } from '../../../core/texts/backend-date';
import { VarTextPipe } from '../../../core/texts/var-text.pipe';
import { ShtampIconsComponent } from '../shtamp-icons.component';
import type { ShtampsModalEntry, ShtampsModalGroup } from '../shtamps.records';

/** Subscriptions: what is left of each, until when and where it counts. */
@Component({
  selector: 'app-block-subscription',
  imports: [ShtampIconsComponent, VarTextPipe],
  templateUrl: './block-subscription.component.html',
  styleUrl: './promotion-list.scss',
})
export class BlockSubscriptionComponent {
  readonly outputData = input.required<readonly ShtampsModalGroup[]>();

  openMoreInfo(entry: ShtampsModalEntry): void {
    // Changes the caller's object in place, so the state lasts as long as that entry does.
    entry.showFullInfo = !entry.showFullInfo;
  }

  protected dateOf(expiresAt?: string | null): string | undefined {
    // Gives a form like 30.12.2024, or undefined when readMoment finds no date.
    return readMoment(expiresAt)?.toLocaleDateString('ru', {
      day: '2-digit',
      month: '2-digit',
      year: 'numeric',
    });
  }
}
