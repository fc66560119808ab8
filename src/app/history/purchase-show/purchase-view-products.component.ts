/*
 * Lists the products of a purchase with picture, name and a line on weight or price. The delivery
 * isn't among them, because readPurchaseInfo has already moved it to the sums.
 */
import { Component, input } from '@angular/core';
import { GetCorrectWeightOrPricePipe } from '../get-correct-weight-or-price.pipe';
import { ProductThumbnailComponent } from '../product-thumbnail.component';
import type { PurchaseDetail } from './purchase-info';

/**
 * Rows are tracked by index, as lines have no id and two may share a name. A product without
 * images passes undefined to the thumbnail. The thumbnail's size is set on the list and inherited
 * from there, and min-width: 0 lets a long name wrap instead of widening the row.
 */
@Component({
  selector: 'app-purchase-view-products',
  imports: [GetCorrectWeightOrPricePipe, ProductThumbnailComponent],
  template: `
    <ul>
      @for (product of purchase().items; track $index) {
        <li>
          <app-product-thumbnail [picture]="product.images.at(0)" />
          <div>
            <h3>{{ product.name }}</h3>
            <p>{{ product | getCorrectWeightOrPrice }}</p>
          </div>
        </li>
      }
    </ul>
  `,
  styles: `
    ul {
      --thumbnail: 48px;
      display: grid;
      gap: var(--space-12);
    }

    li {
      display: flex;
      align-items: center;
      gap: var(--space-12);
    }

    div {
      min-width: 0;
    }

    h3 {
      font-size: var(--text-m);
      font-weight: var(--weight-medium);
      line-height: 1.3;
      letter-spacing: 0;
      text-wrap: pretty;
    }

    p {
      color: var(--color-text-muted);
      font-size: var(--text-s);
    }
  `,
})
export class PurchaseViewProductsComponent {
  readonly purchase = input.required<PurchaseDetail>();
}
