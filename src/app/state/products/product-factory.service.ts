import { Injectable, inject } from '@angular/core';
import type { ProductData, ProductModel, ProductRow } from '../../core/api/records/product';
import { ImageService } from '../../core/image/image.service';
import { prepareModifiersForProduct } from '../modifiers/prepare-modifiers-for-product';
import { apiToModel, getPictures } from './product-model';

/** Makes what tiles show from what the backend sends. */
@Injectable({ providedIn: 'root' })
export class ProductFactoryService {
  private readonly imageService = inject(ImageService);

  getProductModel(product: ProductData): ProductModel {
    const model = apiToModel(product);
    return {
      ...model,
      source_images_url: getPictures(model),
      images_url: this.getImagesArray(model),
      modifiers: prepareModifiersForProduct(model),
    };
  }

  getProductRow(product: ProductData): ProductRow {
    return { product: this.getProductModel(product), name: product.name ?? '' };
  }

  /** What can be ordered stands first; the rest keeps the brand's order. */
  getProductList(products: Record<string, ProductData>): ProductRow[] {
    return this.sortProductList(Object.values(products).flatMap((product) => this.readProduct(product)));
  }

  sortProductList(rows: readonly ProductRow[]): ProductRow[] {
    return rows.toSorted((a, b) => Number(!!b.product.is_active) - Number(!!a.product.is_active));
  }

  /** The pictures in the size of a tile. One empty text where there is none, so that its place exists. */
  getImagesArray(product: Pick<ProductModel, 'images_url' | 'image_url'>): string[] {
    const pictures = getPictures(product);
    return pictures.length ? pictures.map((url) => this.fit(url)) : [''];
  }

  /** Nothing for one that the till has spoilt: it must not take the whole category with it. */
  readProduct(product: ProductData): ProductRow[] {
    try {
      return [this.getProductRow(product)];
    } catch (error) {
      console.error('[ProductFactoryService] Unreadable product', product, error);
      return [];
    }
  }

  private fit(url: string): string {
    return (
      this.imageService.resizeCover({ width: 200, height: 200, url, coefficient: 2, format: 'jpg' }) ?? ''
    );
  }
}
