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
  gifts: string;
  promocode: string;
  /** The comment, and for how many the table is laid. */
  wishes: string;
  sum: number | null;
}

@Injectable({ providedIn: 'root' })
export class AgreementService {
  private readonly cart = inject(CartStateService);
  private readonly comment = inject(OrderCommentStateService);
  private readonly customer = inject(OrderParamsUserInfoStateService);
  private readonly dateTime = inject(OrderDateTimeStateService);
  private readonly orderCart = inject(OrderCartStateService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly request = inject(OrderRequestService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);

  read(): Agreement {
    const { type } = this.orderType;
    const { promocode, calcedCart } = this.cart;
    const place = type?.isDelivery ? this.salePoint.deliveryAddressId : this.salePoint.orderSalePoint?.id;
    return {
      orderTypeCode: type?.code ?? null,
      place: place ?? '',
      time: this.readTime(),
      payment: this.readPayment(),
      contents: this.request.getContents(),
      gifts: Object.values(this.orderCart.products)
        .flatMap(({ product }) => (product.is_promotional ? [product.id] : []))
        .join(),
      promocode,
      wishes: [
        this.comment.comment,
        this.customer.getPersons(),
        JSON.stringify(this.customer.getCutlery()),
      ].join(),
      sum: calcedCart.paymentAmount ?? null,
    };
  }

  /** What is no longer as it was agreed. */
  getChanges(agreed: Agreement): (keyof Agreement)[] {
    const now = this.read();
    return (Object.keys(now) as (keyof Agreement)[]).filter((name) => now[name] !== agreed[name]);
  }

  readPayment(): string {
    const { paymentType, acquiringCardId, changeFrom } = this.cart;
    return [paymentType, acquiringCardId, changeFrom].join();
  }

  private readTime(): string {
    const { date, intervalPeriod } = this.dateTime;
    const mode = this.yandexDelivery.getChangeTimeModeByOrderType();
    const isHidden =
      this.orderType.isInInstitution || this.shopSettings.$settings().hideMobileAppDeliveryTime;
    if (!date || isHidden || mode === ChangeTimeMode.YANDEX) return '';
    const minute = date.toISOString().slice(0, 16);
    return mode === ChangeTimeMode.DATE_ONLY ? minute.slice(0, 10) : `${minute} ${intervalPeriod.id ?? ''}`;
  }
}
