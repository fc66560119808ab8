/*
 * Shows as many product pictures as the screen width allows and a count of the others. The limit
 * is worked out once in `$amount`, and both the pictures and the count derive from it, so together
 * they account for every product.
 */
import { Component, computed, inject, input } from '@angular/core';
import { PlatformService } from '../../core/platform/platform.service';
import { BlockHistoryVariant } from '../history-display';
import type { HistoryProduct } from '../history-entry';
import { ProductThumbnailComponent } from '../product-thumbnail.component';
import { getAmountHistoryProductCard, getAmountInvisibleProducts } from './thumbnail-amount';

/** What was bought, in one row of small pictures. */
@Component({
  selector: 'app-history-product-list',
  imports: [ProductThumbnailComponent],
  template: `
    @for (product of $shown(); track $index) {
      <app-product-thumbnail [picture]="product.picture" />
    }
    @if ($rest(); as rest) {
      <b class="product-list__more-img">{{ rest }}</b>
    }
  `,
  styleUrl: './history-product-list.component.scss',
})
export class HistoryProductListComponent {
  readonly variant = input<BlockHistoryVariant>(BlockHistoryVariant.PAGE);
  readonly products = input<HistoryProduct[]>([]);

  private readonly platformService = inject(PlatformService);
  /**
   * On a page 360 pixels wide this is (360 - 80 - 50) / 50 = 4.6, rounded to 5.
   */
  private readonly $amount = computed(() =>
    getAmountHistoryProductCard(this.platformService.width, this.variant()),
  );
  protected readonly $shown = computed(() => this.products().slice(0, this.$amount()));
  protected readonly $rest = computed(() =>
    getAmountInvisibleProducts(this.products().length, this.$amount()),
  );
}
