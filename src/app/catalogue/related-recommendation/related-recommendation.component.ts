import { Component, computed, inject } from '@angular/core';
import { BlockActionCode } from '../../core/start/block-action-code';
import { ProductInfoStateService } from '../../state/products/product-info-state.service';
import { SuggestedProductsComponent } from '../suggested-products/suggested-products.component';

/** What others take with the product. */
@Component({
  selector: 'app-related-recommendation',
  imports: [SuggestedProductsComponent],
  template: `
    @if ($slides().length) {
      <h3>{{ $recommendations().title }}:</h3>
      <app-suggested-products [slides]="$slides()" />
    }
  `,
  styles: `
    app-suggested-products {
      margin: 0 calc(-1 * var(--space-16));
    }
  `,
})
export class RelatedRecommendationComponent {
  protected readonly $recommendations = inject(ProductInfoStateService).$recommendations;
  protected readonly $slides = computed(() =>
    (this.$recommendations().block?.slider_content ?? []).filter(
      ({ action_code }) => action_code === BlockActionCode.SHOP_PRODUCT,
    ),
  );
}
