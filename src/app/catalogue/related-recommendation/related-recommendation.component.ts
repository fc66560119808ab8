/*
 * Shows the title and the suggested products that ProductInfoStateService holds, and nothing at
 * all while that list is empty.
 */
import { Component, inject } from '@angular/core';
import { ProductInfoStateService } from '../../state/products/product-info-state.service';
import { SuggestedProductsComponent } from '../suggested-products/suggested-products.component';

/** What others take with the product. */
@Component({
  selector: 'app-related-recommendation',
  imports: [SuggestedProductsComponent],
  template: `
    @let recommendations = $recommendations();
    @if (recommendations.products.length) {
      <h3>{{ recommendations.title }}:</h3>
      <app-suggested-products [products]="recommendations.products" />
    }
  `,
  styles: `
    app-suggested-products {
      margin: 0 calc(-1 * var(--space-16));
    }
  `,
})
export class RelatedRecommendationComponent {
  /**
   * The state's own signal, not a copy of its value, so the template follows each later update of
   * the recommendations.
   */
  protected readonly $recommendations = inject(ProductInfoStateService).$recommendations;
}
