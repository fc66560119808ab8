import { Component, computed, inject, input } from '@angular/core';
import type { SalePoint } from '../../core/api/records/sale-point';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { WordsPipe } from '../../core/texts/words.pipe';
import { ShopSettingsUtilsService } from '../../state/working-hours/shop-settings-utils.service';
import { GetDistanceTextPipe } from '../maps/get-distance-text.pipe';

/**
 * What a customer chooses a place by: whether it is open and until when, where it is, and how far away.
 * Stands in a button with the class `row`.
 */
@Component({
  selector: 'app-sale-point-row',
  imports: [GetDistanceTextPipe, SafeHtmlPipe, WordsPipe],
  template: `
    @if ($opening(); as opening) {
      <small [class]="opening.isOpen ? 'open' : 'closed'">{{ opening.text }}</small>
    }
    <b>{{ point().name }}</b>
    @if (point().address_street; as address) {
      <small [innerHTML]="address | words"></small>
    }
    @if (about(); as text) {
      <small class="about" [innerHTML]="text | safeHtml"></small>
    }
    @if (point().longitude && point().distance; as distance) {
      <small class="distance">{{ distance | getDistanceText }}</small>
    }
  `,
  styleUrl: './sale-point-row.component.scss',
  host: { class: 'row-text' },
})
export class SalePointRowComponent {
  readonly point = input.required<SalePoint>();
  /** Said below the address. */
  readonly about = input<string>();

  private readonly shopSettingsUtilsService = inject(ShopSettingsUtilsService);
  protected readonly $opening = computed(() => this.shopSettingsUtilsService.describeOpening(this.point()));
}
