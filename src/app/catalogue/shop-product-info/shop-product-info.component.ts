/*
 * Presents one product with its sizes and texts and holds no state of its own. What is shown comes
 * in through inputs, and a size goes out through the output for the parent to act on.
 */
import { Component, input, output } from '@angular/core';
import type { ProductModel, ProductSize } from '../../core/api/records/product';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { isOffered } from '../../state/products/product-rules';
import { ProductHeadComponent } from '../product-head/product-head.component';
import { ProductIikoSizeComponent } from '../product-iiko-size/product-iiko-size.component';

/** What a product looks like and what is in it. */
@Component({
  selector: 'app-shop-product-info',
  imports: [ProductHeadComponent, ProductIikoSizeComponent, SafeHtmlPipe],
  templateUrl: './shop-product-info.component.html',
  // Its parts stand among the contents of the sheet.
  styles: `
    :host {
      display: contents;
    }

    .texts {
      display: grid;
      gap: var(--space-8);
      font-size: var(--text-m);
      overflow-wrap: anywhere;
    }

    .plain {
      white-space: pre-line;
    }
  `,
})
export class ShopProductInfoComponent {
  readonly product = input.required<ProductModel>();
  readonly productMainName = input<string>();
  readonly sizes = input<readonly ProductSize[]>([]);
  /**
   * An input can't be written from here, so another size becomes active only when the parent
   * answers `changeSizeEvent`-like news from `clickSizeEvent` with a new id.
   */
  readonly activeSizeId = input<string>();
  readonly viewType = input<CatalogueViewType>();
  readonly hideBadge = input(false);
  readonly clickSizeEvent = output<ProductSize>();

  /**
   * A template reaches only members of its class, so the imported function is put on it.
   */
  protected readonly isOffered = isOffered;
}
