/*
 * Draws a sale point's address, opening state and distance, and its name if wanted, from the one
 * record passed in; a state or distance that is absent leaves its span out.
 */
import { Component, computed, inject, input } from '@angular/core';
import type { SalePoint } from '../../core/api/records/sale-point';
import { WordsPipe } from '../../core/texts/words.pipe';
import { ShopSettingsUtilsService } from '../../state/working-hours/shop-settings-utils.service';
import { GetDistanceTextPipe } from '../maps/get-distance-text.pipe';

/** A sale point in three lines, for sheets that tell about it alone. */
@Component({
  selector: 'app-sale-point-facts',
  imports: [GetDistanceTextPipe, WordsPipe],
  template: `
    @if (isNameShown()) {
      <h2>{{ point().name }}</h2>
      <p [innerHTML]="point().address_street | words"></p>
    } @else {
      <h2 [innerHTML]="point().address_street | words"></h2>
    }
    <p class="now">
      @if ($opening(); as opening) {
        <span [class]="opening.isOpen ? 'open' : 'closed'">{{ opening.text }}</span>
      }
      @if (point().distance; as distance) {
        <span>{{ distance | getDistanceText }}</span>
      }
    </p>
  `,
  styleUrl: './sale-point-facts.component.scss',
})
export class SalePointFactsComponent {
  readonly point = input.required<SalePoint>();
  /**
   * When false, the address moves up into the heading, so the block has an h2 either way.
   */
  readonly isNameShown = input(true);

  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);
  /**
   * Worked out again when another point is passed in. The template takes the colour class from
   * isOpen and the words from text.
   */
  protected readonly $opening = computed(() =>
    this.shopSettingsUtilsService.describeOpening(
      this.point(),
      'modal.salePointFullInfo.errorNotWorkingToday',
    ),
  );
}
