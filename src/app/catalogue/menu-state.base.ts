import { DestroyRef, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { ApiSignalStateBase } from '../core/screen-state/api-signal-state.base';
import type { CacheKey } from '../core/codes/cache-key';
import { type Occasion, isElsewhere, isSamePlace, menuCacheId } from '../state/order/occasion';
import { OrderService } from '../state/order/order.service';
import type { ProductListRequest } from '../state/products/product-info-state.service';
import { ServerStateService } from '../state/server-state/server-state.service';

interface MenuState {
  loading: boolean;
  /** There is nothing to show, and another try may help. */
  isErrorResponse: boolean;
}

interface MenuQuestion<Answer> {
  question: string;
  cacheId: string;
  source$: () => Promise<Answer>;
}

interface MenuLoad<Answer> extends MenuQuestion<Answer> {
  next: (answer: Answer) => void;
  /** Takes away a menu that the order has left behind. */
  clear: () => void;
  /** What shows is no dish yet: it stays until the answer, also when the order goes elsewhere. */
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
  protected readonly apiService = inject(ApiService);
  protected readonly orderService = inject(OrderService);
  private readonly serverStateService = inject(ServerStateService);
  private latestLoad = 0;
  /** What the menu that shows has been the answer to. */
  private shown?: { question: string; occasion: Occasion };

  protected ask<Answer>(
    key: CacheKey,
    question: string,
    source$: () => Promise<Answer>,
  ): MenuQuestion<Answer> {
    const occasion = this.orderService.$occasion();
    return {
      question,
      cacheId: menuCacheId(occasion, key, question),
      source$: async () => {
        await this.orderTold();
        const answer = await source$();
        // It may be the menu of the next café already, and must not be kept as this one's.
        if (occasion !== this.orderService.$occasion()) throw new Error('The order has gone elsewhere');
        return answer;
      },
    };
  }

  /** When and from which showcase the customer orders. */
  protected getMenuRequest(): ProductListRequest {
    const showCaseId = this.orderService.getProdctShowCaseId();
    return {
      ...this.orderService.getOrderParams(false),
      ...(showCaseId && { product_showcase_id: showCaseId }),
    };
  }

  /**
   * Never rejects: what went wrong is told here, or by the page, which then has `isErrorResponse`. Resolves with false
   * when the menu has been asked for again meanwhile.
   */
  protected async loadMenu<Answer>({
    next,
    clear,
    isOlderKept,
    question,
    ...request
  }: MenuLoad<Answer>): Promise<boolean> {
    const load = ++this.latestLoad;
    const occasion = this.orderService.$occasion();
    const isLatest = () => load === this.latestLoad && occasion === this.orderService.$occasion();
    const set = (state: Partial<MenuState>) => this.$state.update((before) => ({ ...before, ...state }));
    const isShown = () => this.shown?.question === question && isSamePlace(this.shown.occasion, occasion);
    const forget = () => {
      clear();
      this.shown = undefined;
    };
    if (!isOlderKept && isElsewhere(occasion, this.shown?.occasion)) forget();
    this.setFailure(null);
    set({ loading: true });
    const patience = setTimeout(() => {
      if (isLatest() && !isShown()) set({ isErrorResponse: true });
    }, PATIENCE_MS);
    try {
      await this.runObservable<Answer>({
        ...request,
        next: (answer) => {
          if (!isLatest()) return;
          next(answer);
          this.shown = { question, occasion };
          this.setFailure(null);
        },
        isShowLoading: false,
      });
    } catch (failure) {
      if (!isLatest()) return false;
      if (isShown()) {
        void this.showError(failure);
      } else {
        forget();
        this.setFailure(failure);
      }
    }
    clearTimeout(patience);
    if (!isLatest()) return false;
    set({ loading: false });
    return true;
  }

  /** What a request doesn't name, the backend takes from its copy of the order. */
  private async orderTold(): Promise<void> {
    const isHeld = this.serverStateService.isHeld(
      'type',
      'address_id',
      'takeaway_physical_sale_point_id',
      'delivery_date',
      'delivery_interval',
      'is_nearest_delivery_time',
    );
    // What it refuses, the customer hears from the cart. The menu is that of the order which it holds.
    if (!isHeld) await this.serverStateService.settled().catch(() => undefined);
  }
}
