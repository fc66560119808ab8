/*
 * Draws the empty outline of a product card: a picture, a name, two lines of text and two groups
 * of option rows. It takes no input and keeps no state, so a parent only has to render it for as
 * long as it waits.
 */
import { Component } from '@angular/core';

/** The shape of a product card whose product is still looked up. */
@Component({
  selector: 'app-product-info-skeleton',
  template: `
    <span class="sheet-picture skeleton picture"></span>
    <span class="skeleton name"></span>
    <span class="skeleton line"></span>
    <span class="skeleton half line"></span>
    @for (rows of groups; track $index) {
      <span class="skeleton group"></span>
      @for (row of rows; track row) {
        <div class="row option">
          <span class="skeleton mark box"></span>
          <span class="skeleton line"></span>
          <span class="skeleton price"></span>
        </div>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-12);
    }

    .picture {
      height: min(360px, 45vh);

      border-radius: 0;
    }

    .name {
      width: 70%;
      height: 28px;
    }

    .line {
      width: 80%;
    }

    .half {
      width: 50%;
    }

    .group {
      width: 30%;
      height: 22px;
    }

    .mark {
      border: 0;
    }

    .price {
      width: 48px;
      margin-inline-start: auto;
    }
  `,
})
export class ProductInfoSkeletonComponent {
  /**
   * An inner array is a group and its numbers are its rows, so this draws two rows and then three.
   * The numbers are track keys and must differ within a group.
   */
  protected readonly groups = [
    [1, 2],
    [1, 2, 3],
  ];
}
