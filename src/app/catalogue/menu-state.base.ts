import { DestroyRef, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { ApiSignalStateBase } from '../core/screen-state/api-signal-state.base';
import { LastChoice } from '../core/async/last-choice';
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
  cacheId: string;
  source$: () => Promise<Answer>;
}

interface MenuLoad<Answer> extends MenuQuestion<Answer> {
  next: (answer: Answer) => void;
  /** Removes the dishes of the place where the order no longer goes. */
  clear?: () => void;
  isForceCache: boolean;
  delayTime?: number;
  destroyRef: DestroyRef;
}

/**
 * A menu that follows the order: it can be asked for again before the answer is there, and then only the answer to
 * the last question shows.
 */
export abstract class MenuStateBase<State extends MenuState> extends ApiSignalStateBase<State> {
  protected readonly apiService = inject(ApiService);
  protected readonly orderService = inject(OrderService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly lastLoad = new LastChoice();
  /** Where the order went when the menu came that shows. */
  private shownFor?: Occasion;

  protected ask<Answer>(
    key: CacheKey,
    question: string,
    source$: () => Promise<Answer>,
  ): MenuQuestion<Answer> {
    const occasion = this.orderService.$occasion();
    return {
      cacheId: menuCacheId(occasion, key, question),
      source$: async () => {
        await this.orderTold();
        const answer = await source$();
        // The order has changed meanwhile: the answer may be another café's menu, and must not be kept as this one's.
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
  protected async loadMenu<Answer>({ next, clear, ...request }: MenuLoad<Answer>): Promise<boolean> {
    const occasion = this.orderService.$occasion();
    const isOvertaken = this.lastLoad.begin();
    const isOutdated = () => isOvertaken() || occasion !== this.orderService.$occasion();
    if (isElsewhere(occasion, this.shownFor)) {
      clear?.();
      this.shownFor = undefined;
    }
    this.setFailure(null);
    this.setLoading(true);
    try {
      await this.runObservable<Answer>({
        ...request,
        next: (answer) => {
          if (isOutdated()) return;
          next(answer);
          this.shownFor = occasion;
        },
        isShowLoading: false,
      });
    } catch (failure) {
      if (isOutdated()) return false;
      if (this.shownFor && isSamePlace(this.shownFor, occasion)) void this.showError(failure);
      else this.setFailure(failure);
    }
    if (isOutdated()) return false;
    this.setLoading(false);
    return true;
  }

  /** Waits until the backend's copy of the order is up to date: the menu depends on it. */
  private async orderTold(): Promise<void> {
    const isHeld = this.serverStateService.isHeld(
      'type',
      'address_id',
      'takeaway_physical_sale_point_id',
      'delivery_date',
      'delivery_interval',
      'is_nearest_delivery_time',
    );
    // If it refuses a change, the cart says so. The menu is for the order as the backend has it.
    if (!isHeld) await this.serverStateService.settled().catch(() => undefined);
  }
}
