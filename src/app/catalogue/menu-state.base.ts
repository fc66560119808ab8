import { DestroyRef, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { ApiSignalStateBase } from '../core/screen-state/api-signal-state.base';
import { OrderService } from '../state/order/order.service';
import type { ProductListRequest } from '../state/products/product-info-state.service';

interface MenuState {
  loading: boolean;
  /** There is nothing to show, and another try may help. */
  isErrorResponse: boolean;
}

interface MenuLoad<Answer> {
  /** Names everything that the answer depends on, so that no menu of another café or hour is taken for it. */
  cacheId: string;
  source$: () => Promise<Answer>;
  next: (answer: Answer) => void;
  /** Takes away a menu that the order has left behind. */
  clear: () => void;
  /** Another question about the same menu: what shows stays until the answer. */
  isOlderKept?: boolean;
  isForceCache: boolean;
  delayTime?: number;
  destroyRef: DestroyRef;
}

/**
 * A connection may die without a word. After so long the customer is offered another try, and an answer that comes
 * all the same still shows.
 */
const PATIENCE_MS = 20_000;

/**
 * A menu that follows the order: it can be asked for again before the answer is there, and then only the answer to
 * the last question shows.
 */
export abstract class MenuStateBase<State extends MenuState> extends ApiSignalStateBase<State> {
  protected readonly api = inject(ApiService);
  protected readonly order = inject(OrderService);
  private latestLoad = 0;
  private shownMenu = '';

  /** Where, when and from which showcase the customer orders. */
  protected getMenuRequest(): ProductListRequest {
    // The backend knows the café too, but perhaps not yet the one that has just been chosen.
    const { physical_sale_point_id: salePointId } = this.order.getOrderParams();
    const showCaseId = this.order.getProdctShowCaseId();
    return {
      ...this.order.getOrderParams(false),
      ...(salePointId && { physical_sale_point_id: salePointId }),
      ...(showCaseId && { product_showcase_id: showCaseId }),
    };
  }

  /** Never rejects: what went wrong is told here, or by the page, which then has `isErrorResponse`. */
  protected async loadMenu<Answer>({ next, clear, isOlderKept, ...load }: MenuLoad<Answer>): Promise<void> {
    const place = ++this.latestLoad;
    const isLatest = () => place === this.latestLoad;
    const set = (state: Partial<MenuState>) => this.$state.update((before) => ({ ...before, ...state }));
    if (!isOlderKept && this.shownMenu !== load.cacheId) clear();
    set({ loading: true, isErrorResponse: false });
    const patience = setTimeout(() => {
      if (isLatest() && this.shownMenu !== load.cacheId) set({ isErrorResponse: true });
    }, PATIENCE_MS);
    try {
      await this.runObservable<Answer>({
        ...load,
        next: (answer) => {
          if (!isLatest()) return;
          next(answer);
          this.shownMenu = load.cacheId;
          set({ isErrorResponse: false });
        },
        isShowLoading: false,
      });
    } catch (failure) {
      if (!isLatest()) return;
      if (this.shownMenu === load.cacheId) {
        void this.showError(failure);
      } else {
        this.shownMenu = '';
        clear();
        set({ isErrorResponse: true });
      }
    }
    clearTimeout(patience);
    if (isLatest()) set({ loading: false });
  }
}
