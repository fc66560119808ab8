import { Component, computed, effect, inject, input, output, signal } from '@angular/core';
import type { ProductModel, ProductSize } from '../../core/api/records/product';
import { ImageService } from '../../core/image/image.service';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { getPictures } from '../../state/products/product-model';
import { isOffered } from '../../state/products/product-rules';
import { ProductIikoSizeComponent } from '../product-iiko-size/product-iiko-size.component';
import { UnavailableNoteComponent } from '../unavailable-note/unavailable-note.component';

/** What a product looks like and what is in it. A badge put inside lies over the picture. */
@Component({
  selector: 'app-shop-product-info',
  imports: [PictureViewerComponent, ProductIikoSizeComponent, SafeHtmlPipe, UnavailableNoteComponent],
  templateUrl: './shop-product-info.component.html',
  styleUrl: './shop-product-info.component.scss',
  host: { '[class.whole-picture]': 'isContainImageDisplay' },
})
export class ShopProductInfoComponent {
  readonly product = input.required<ProductModel>();
  readonly productMainName = input<string>();
  readonly sizes = input<readonly ProductSize[]>([]);
  readonly activeSizeId = input<string>();
  /** The list that the customer comes from: its pictures are on the device. */
  readonly viewType = input<CatalogueViewType>();
  readonly clickSizeEvent = output<ProductSize>();

  private readonly images = inject(ImageService);
  protected readonly isContainImageDisplay =
    inject(AppSettingsStateService).isContainImageDisplayInProductCard;

  protected readonly $isUnavailable = computed(() => !isOffered(this.product()));

  /** Large pictures that have arrived. */
  private readonly $loaded = signal<ReadonlySet<string>>(new Set());
  private readonly $pairs = computed(() => {
    const product = this.product();
    return (product.source_images_url ?? getPictures(product)).map((url) => ({
      small: this.fit(url, 2, this.viewType() === 'row' ? 'png' : 'jpg'),
      large: this.fit(url, 4, 'jpg'),
    }));
  });
  /** Nobody waits for a picture that he has just seen in the list: the large one takes its place. */
  protected readonly $pictures = computed(() =>
    this.$pairs().map(({ small, large }) => (this.$loaded().has(large) ? large : small)),
  );

  constructor() {
    effect(() => {
      for (const { large } of this.$pairs()) {
        const picture = new Image();
        picture.onload = () => this.$loaded.update((loaded) => new Set(loaded).add(large));
        picture.src = large;
      }
    });
  }

  private fit(url: string, coefficient: number, format: string): string {
    if (url.includes(this.images.proxyUrl)) return url;
    return this.images.resizeCover({ width: 200, height: 200, url, coefficient, format }) ?? '';
  }
}
