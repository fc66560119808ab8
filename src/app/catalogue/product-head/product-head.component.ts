import { Component, computed, effect, inject, input, signal } from '@angular/core';
import type { ProductModel } from '../../core/api/records/product';
import { ImageService } from '../../core/image/image.service';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { ShopBadgeComponent } from '../shop-badge/shop-badge.component';
import { UnavailableNoteComponent } from '../unavailable-note/unavailable-note.component';

/** Picture and name at the head of a product's sheet. */
@Component({
  selector: 'app-product-head',
  imports: [PictureViewerComponent, ShopBadgeComponent, UnavailableNoteComponent],
  templateUrl: './product-head.component.html',
  styleUrl: './product-head.component.scss',
  host: { '[class.whole-picture]': 'isContainImageDisplay' },
})
export class ProductHeadComponent {
  readonly product = input.required<ProductModel>();
  /** The list that the customer comes from: its pictures are on the device. */
  readonly viewType = input<CatalogueViewType>();
  readonly hideBadge = input(false);
  /** Each sheet has its own rule for what it sells. */
  readonly isUnavailable = input.required<boolean>();

  private readonly imageService = inject(ImageService);
  protected readonly isContainImageDisplay =
    inject(AppSettingsStateService).isContainImageDisplayInProductCard;

  /** Large pictures that have arrived. */
  private readonly $loaded = signal<ReadonlySet<string>>(new Set());
  private readonly $pairs = computed(() => {
    return (this.product().images_url ?? []).map((url) => ({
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
    if (url.includes(this.imageService.proxyUrl)) return url;
    return this.imageService.resizeCover({ width: 200, height: 200, url, coefficient, format }) ?? '';
  }
}
