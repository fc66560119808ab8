/*
 * Lays a brand's picture over the corner of a product while the badge is active, and keeps the
 * brand's own CSS for it confined. Taps go through the badge to what lies under it.
 */
import { Component, computed, input } from '@angular/core';
import { confineCss } from '../../core/style/confine-css';
import { InlineStyleComponentBase } from '../../core/style/inline-style-component.base';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';

/** What a brand says over the picture of a product: new, cheaper, hot. */
@Component({
  selector: 'app-shop-badge',
  template: `
    @if (badge_is_active()) {
      <span [class.badge-item]="viewType() === 'row'">
        <img [src]="badge_image()" [alt]="badge_name()" />
      </span>
    }
  `,
  styles: `
    :host {
      position: absolute;
      top: 5px;
      left: var(--space-8);
      z-index: 1;
      height: 24px;
      pointer-events: none;
    }

    span {
      display: block;
      height: 100%;
    }

    img {
      height: 100%;
    }
  `,
})
export class ShopBadgeComponent extends InlineStyleComponentBase {
  /**
   * Only `row` adds the class `badge-item`; without a value the badge is drawn plain.
   */
  readonly viewType = input<CatalogueViewType>();
  readonly badge_is_active = input(false);
  /**
   * Serves as the picture's alternative text, so with the default a screen reader passes over the
   * picture.
   */
  readonly badge_name = input('');
  readonly badge_image = input('');
  /** Written for `.element`, which is this one badge. */
  readonly badge_style = input('');
  /**
   * Computed anew only when `badge_style` changes.
   */
  readonly $inlineCss = computed(() => confineCss(this.badge_style()));
}
