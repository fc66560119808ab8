/*
 * Takes a snapshot of the order as the customer sees it and tells later which parts of it have
 * changed. `read` gathers the present state from the state services and flattens each part into a
 * string, a number or null, so that `getChanges` can take a second snapshot and compare the two
 * field by field. Nothing is kept here between calls: whoever asks for an agreement has to hold on
 * to it.
 */
import { Injectable, inject } from '@angular/core';
import { ChangeTimeMode } from '../../core/codes/order-time';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';
import { OrderRequestService } from './order-request.service';

/** What the customer has before his eyes as he presses the button. From then on only this may go to the kitchen. */
export interface Agreement {
  orderTypeCode: number | null;
  /** Id of his address, or of the place where the order waits for him. */
  place: string;
  /** As exactly as he reads it; empty where he reads none. */
  time: string;
  payment: string;
  /** His dishes, without what the shop adds. */
  contents: string;
  /**
   * Ids of the promotional products, joined with commas; empty where there are none.
   */
  gifts: string;
  promocode: string;
  /** The comment, and for how many the table is laid. */
  wishes: string;
  /**
   * Null as long as the cart has no payment amount.
   */
  sum: number | null;
}

@Injectable({ providedIn: 'root' })
export class AgreementService {
  private readonly cartStateService = inject(CartStateService);
  private readonly orderCommentStateService = inject(OrderCommentStateService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orderRequestService = inject(OrderRequestService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  read(): Agreement {
    const { type } = this.orderTypeStateService;
    const { promocode, calcedCart } = this.cartStateService;
    const place = type?.isDelivery
      ? this.orderSalePointStateService.deliveryAddressId
      : this.orderSalePointStateService.orderSalePoint?.id;
    return {
      orderTypeCode: type?.code ?? null,
      place: place ?? '',
      time: this.readTime(),
      payment: this.readPayment(),
      contents: this.orderRequestService.getContents(),
      gifts: Object.values(this.orderCartStateService.products)
        .flatMap(({ product }) => (product.is_promotional ? [product.id] : []))
        .join(),
      promocode,
      wishes: [
        this.orderCommentStateService.comment,
        this.orderParamsUserInfoStateService.getPersons(),
        JSON.stringify(this.orderParamsUserInfoStateService.getCutlery()),
      ].join(),
      sum: calcedCart.paymentAmount ?? null,
    };
  }

  /** What is no longer as it was agreed. */
  getChanges(agreed: Agreement): (keyof Agreement)[] {
    const now = this.read();
    // The names come from the fresh snapshot, so what an `OrderOnItsWay` holds beyond the
    // agreement is passed over. `!==` is enough only because each value is primitive: an array
    // here would count as changed every time.
    return (Object.keys(now) as (keyof Agreement)[]).filter((name) => now[name] !== agreed[name]);
  }

  /**
   * Card and change belong to it too: another saved card alters this text though the payment type
   * stays. `join` turns null and undefined into empty text, so the two read alike.
   */
  readPayment(): string {
    const { paymentType, acquiringCardId, changeFrom } = this.cartStateService;
    return [paymentType, acquiringCardId, changeFrom].join();
  }

  private readTime(): string {
    const { date, intervalPeriod } = this.orderDateTimeStateService;
    const mode = this.yandexDeliveryService.getChangeTimeModeByOrderType();
    const isHidden =
      this.orderTypeStateService.isInInstitution ||
      this.shopSettingsStateService.$settings().hideMobileAppDeliveryTime;
    // A time that he isn't shown is empty in both snapshots, and so can't count as changed.
    if (!date || isHidden || mode === ChangeTimeMode.YANDEX) return '';
    // Cut after the minutes, in UTC: 13:15:42.000Z becomes 13:15, and seconds alone change
    // nothing.
    const minute = date.toISOString().slice(0, 16);
    // Ten characters leave the day. Otherwise the interval's id follows, which tells apart two
    // intervals that begin at the same minute.
    return mode === ChangeTimeMode.DATE_ONLY ? minute.slice(0, 10) : `${minute} ${intervalPeriod.id ?? ''}`;
  }
}
