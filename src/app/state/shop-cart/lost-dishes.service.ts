import { Injectable, inject, signal } from '@angular/core';
import { Router } from '@angular/router';
import type { CartLine, LocalCart } from '../../core/api/records/cart';
import type { ProductRow } from '../../core/api/records/product';
import { ToastColor, ToastControllerService } from '../../core/overlay/toast-controller.service';
import { toPlainText } from '../../core/texts/plain-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { isService } from './change-cart';

const WITHDRAWN = 'Больше нет в меню';
/** Pages that list what cannot be ordered, and what else the backend has to say. */
const TELLING_PAGES = ['/shop/cart', '/shop/order'];

/** Tells what the customer cannot have after all: a menu would go on as if it were in his cart. */
@Injectable({ providedIn: 'root' })
export class LostDishesService {
  private readonly router = inject(Router);
  private readonly toastControllerService = inject(ToastControllerService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Ids of products that a menu on the screen may still have. */
  readonly $withdrawn = signal<ReadonlySet<string>>(new Set());
  readonly withdrawnText = WITHDRAWN;

  /** After a price: what the backend has left out, and what it has refused since the last one. */
  compare(before: LocalCart['products'], after: LocalCart['products'], isExplained: boolean): void {
    const dishes = Object.entries(before).filter(
      ([, { product }]) => !product.is_promotional && !isService(product),
    );
    const withdrawn = dishes.filter(([key]) => !after[key]).map(([, { product }]) => product);
    if (withdrawn.length)
      this.$withdrawn.update((ids) => new Set([...ids, ...withdrawn.map(({ id }) => id)]));

    const isPageTelling =
      TELLING_PAGES.includes(this.router.url.split(/[?#]/)[0]) && !!Object.keys(after).length;
    const refused = dishes
      .filter(([key, { product }]) => product.active !== false && after[key]?.product.active === false)
      .map(([key]) => this.describe(after[key]));
    const news = [
      ...(withdrawn.length && !(isPageTelling && isExplained)
        ? [`${WITHDRAWN}: ${withdrawn.map(({ name }) => name).join(', ')}`]
        : []),
      ...(isPageTelling ? [] : refused),
    ];
    if (news.length) void this.toastControllerService.showToast(news.join('\n'), ToastColor.DANGER, 4000);
  }

  /** The backend sells them again. What a page of its menu doesn't name, an older one may still show. */
  welcomeBack(rows: readonly ProductRow[]): void {
    if (!this.$withdrawn().size) return;
    const listed = new Set(
      rows.flatMap(({ product }) => [product, ...(product.children ?? [])]).map(({ id }) => id),
    );
    this.$withdrawn.update((ids) => new Set([...ids].filter((id) => !listed.has(id))));
  }

  private describe({ product: { name, error_message } }: CartLine): string {
    const reason =
      error_message || this.variablesStateService.getVariable('shop.cart.inactiveProducts.productError');
    return `${name}: ${toPlainText(reason)}`;
  }
}
