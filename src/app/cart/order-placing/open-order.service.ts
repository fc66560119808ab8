import { Injectable, inject } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { storeName } from '../../core/platform/browser-store';
import { SettingsService } from '../../core/storage/settings.service';
import { SharedCustomerService } from '../../core/storage/shared-customer.service';
import type { Agreement } from './agreement.service';
import type { OrderSummary } from './order-report.service';
import type { OrderResult } from './place-order';
import type { DishCounts } from './table-dishes';

/** Removed with all else that belongs to the customer when he logs out. */
const storageKey = 'openOrder';

export interface OrderOnItsWay extends Agreement {
  keepOrderParams: boolean;
  /** Milliseconds on the phone's clock. */
  sentAt: number;
  /** The table that it goes to, if any. */
  deskNumber: string;
  /** The café's clock shows another time than the phone. */
  isElsewhere: boolean;
  /** The customer has heard how it stands, and goes on. It may come late all the same. */
  isGivenUp?: true;
}

export interface SentOrder extends OrderOnItsWay {
  step: 'sent';
  /** Ids of the orders that he had before, where they were known. */
  knownOrders?: string[];
  /** Without its answer he has not seen the bank's page, and can't have paid. */
  isPaidAtBank?: boolean;
  summary: OrderSummary;
  /** When it comes, as he has read it: not every answer tells. */
  due?: Pick<OrderResult, 'shipping_date' | 'interval_period'>;
}

/** Dishes for the open order of a table. */
export interface AddedDishes extends OrderOnItsWay {
  step: 'added';
  tableOrderId: string;
  dishes: DishCounts;
  /** What was on the table's bill without them. */
  billBefore: DishCounts;
}

/** Answered, the order waits for its payment; paid online, or accepted without that, only for the customer. */
export interface AnsweredOrder extends OrderOnItsWay {
  step: 'answered' | 'paid' | 'accepted';
  result: OrderResult;
}

export type OpenOrder = SentOrder | AddedDishes | AnsweredOrder;

/**
 * What has become of an order that was sent. As long as it is unknown, nothing may be sent or paid again. Untraceable,
 * it will never be known. Unconfirmed, it waits for the bank; abandoned, its customer says that he has not paid.
 */
export type Fate =
  'accepted' | 'missing' | 'unpaid' | 'abandoned' | 'unconfirmed' | 'unknown' | 'untraceable';

/**
 * The order that was sent and whose end the customer has not seen. The next run of the app goes on from here, and other
 * windows start anew with each change: what is on its way in one of them must not be sold again in the next.
 */
@Injectable({ providedIn: 'root' })
export class OpenOrderService {
  private readonly authService = inject(AuthService);
  private readonly settingsService = inject(SettingsService);
  private readonly sharedCustomerService = inject(SharedCustomerService);

  get(): OpenOrder | null {
    return this.settingsService.getRecord<OpenOrder>(storageKey);
  }

  /** Resolves once the device has it. */
  async keep<Order extends OpenOrder>(order: Order): Promise<Order> {
    // He may have logged out while the answer was on its way.
    if (this.authService.isLogged) await this.settingsService.set(storageKey, JSON.stringify(order));
    this.sharedCustomerService.endChange();
    return order;
  }

  async forget(): Promise<void> {
    if (this.get()) {
      await this.settingsService.remove(storageKey);
      this.sharedCustomerService.endChange();
    }
    this.letGo();
  }

  /** One window at a time leads an order to its end. Gives nothing while another one does. */
  lead<Result>(work: () => Promise<Result>): Promise<Result | undefined> {
    const { locks } = navigator as Partial<Navigator>;
    // The shells of phones have no locks, and no windows either.
    if (!locks) return work();
    return new Promise((resolve) => {
      void locks.request(storeName('order'), { ifAvailable: true }, async (lock) => {
        if (!lock || this.sharedCustomerService.isOvertaken()) return resolve(undefined);
        const isLetGo = new Promise<void>((letGo) => (this.letGo = letGo));
        const result = work();
        resolve(result);
        await Promise.race([result.catch(() => undefined), isLetGo]);
      });
    });
  }

  /** What is left is for the customer to read. In a tab that he has forgotten, it must not block his next order. */
  letGo = (): void => undefined;
}
