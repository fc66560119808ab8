/*
 * Shows a product picture in a square box, or a cart icon when ImageService gives no address for
 * it. The box takes its size from a CSS variable that the parent sets, so picture and icon fill
 * the same space and the layout around them doesn't shift.
 */
import { Component, computed, inject, input } from '@angular/core';
import { ImageService } from '../core/image/image.service';

/** A product's picture, small, or a sign in its place. `--thumbnail` is its size. */
@Component({
  selector: 'app-product-thumbnail',
  template: `
    @if ($address(); as address) {
      <img [src]="address" alt="" loading="lazy" />
    } @else {
      <span class="app-icon app-icon-shop-cart" aria-hidden="true"></span>
    }
  `,
  styles: `
    :host {
      display: grid;
      flex: none;
      place-items: center;
      width: var(--thumbnail);
      height: var(--thumbnail);
      overflow: hidden;
      border-radius: var(--space-8);
      color: var(--color-text-muted);
      font-size: 20px;
      background: var(--color-fill);
    }

    img {
      width: 100%;
      height: 100%;
      object-fit: cover;
    }
  `,
})
export class ProductThumbnailComponent {
  readonly picture = input<string>();
  private readonly imageService = inject(ImageService);
  /**
   * Computed, so a new picture gets a new address. The requested size is fixed and doesn't follow
   * the CSS variable.
   */
  protected readonly $address = computed(() =>
    this.imageService.resizeCover({ width: 40, height: 40, coefficient: 2, url: this.picture() }),
  );
}
