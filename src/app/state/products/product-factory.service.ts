import { Injectable, inject } from '@angular/core';
import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { ImageService } from '../../core/image/image.service';

/** Makes what tiles show from what the backend has sent. */
@Injectable({ providedIn: 'root' })
export class ProductFactoryService {
  private readonly imageService = inject(ImageService);

  /** What can be ordered stands first; the rest keeps the brand's order. */
  sortProductList(rows: readonly ProductRow[]): ProductRow[] {
    return rows.toSorted((a, b) => Number(!!b.product.is_active) - Number(!!a.product.is_active));
  }

  /** The pictures in the size of a tile. */
  getImagesArray({ images_url = [] }: Pick<ProductModel, 'images_url'>, format = 'jpg'): string[] {
    return images_url.map(
      (url) => this.imageService.resizeCover({ width: 200, height: 200, url, coefficient: 2, format }) ?? '',
    );
  }
}
