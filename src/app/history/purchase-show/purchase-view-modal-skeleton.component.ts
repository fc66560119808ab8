/*
 * Fills the sheet while a purchase loads, with blocks for the date, number, place and status and
 * then three product rows. It has no inputs and no state.
 */
import { Component } from '@angular/core';

/**
 * Three rows are a fixed choice, as the real number isn't known before the answer. The picture
 * spans both grid rows, so name and price stand beside it. The blocks hold no text, so the role
 * and label on the host tell screen readers about the loading.
 */
@Component({
  selector: 'app-purchase-view-modal-skeleton',
  template: `
    <div class="skeleton date"></div>
    <div class="skeleton number"></div>
    <div class="skeleton place"></div>
    <div class="skeleton status"></div>
    @for (product of [1, 2, 3]; track product) {
      <div class="product">
        <div class="skeleton picture"></div>
        <div class="skeleton name"></div>
        <div class="skeleton price"></div>
      </div>
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-12);
      justify-items: center;
    }

    .date {
      width: 120px;
    }

    .number {
      width: 200px;
      height: 26px;
    }

    .place {
      width: 260px;
      max-width: 100%;
    }

    .status {
      width: 100%;
      height: 56px;
    }

    .product {
      display: grid;
      grid-template: 1fr 1fr / 48px 1fr;
      gap: var(--space-4) var(--space-12);
      width: 100%;
    }

    .picture {
      grid-row: span 2;
      height: 48px;
    }

    .name {
      width: 60%;
    }

    .price {
      width: 30%;
    }
  `,
  host: { role: 'status', 'aria-label': 'Загрузка' },
})
export class PurchaseViewModalSkeletonComponent {}
