/*
 * Turns a product's picture into a CSS background value: the first of images_url stands in where
 * image_url is null or missing, and 'none' is returned where ImageService gives no address for it.
 */
import { Pipe, PipeTransform, inject } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
import { ImageService } from '../../core/image/image.service';
import { cssUrl } from '../../core/style/css-url';

/** The small picture of a row, as a background. */
@Pipe({ name: 'getProductImage' })
export class ProductImagePipe implements PipeTransform {
  private readonly imageService = inject(ImageService);

  transform({ image_url, images_url }: Pick<ProductModel, 'image_url' | 'images_url'>): string {
    const url = image_url ?? images_url?.[0];
    const address = this.imageService.resizeCoverW({ width: 100, coefficient: 2, url });
    return address ? cssUrl(address) : 'none';
  }
}
