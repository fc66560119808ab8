/*
 * Gathers the checkout's state into one request, and describes the same cart in two shorter forms.
 * The request takes the cart's products as they are, whereas the short forms leave out services
 * and promotional products. One short form is a text that can be compared, stored and read back by
 * readContents, which SentOrderService uses to take accepted dishes out of the cart. The other
 * counts dishes by name, in the shape in which a table's bill is compared.
 */
import { Injectable, inject } from '@angular/core';
import type { CartLine } from '../../core/api/records/cart';
import { ClockService } from '../../core/clock/clock.service';
import { PaymentTypeCode } from '../../core/codes/payment';
import { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderStateService } from '../../state/order/order-state.service';
import { OrderService } from '../../state/order/order.service';
import { CartRequestService } from '../../state/shop-cart/cart-request.service';
import { listChoices } from '../../state/shop-cart/cart-losses';
import { isService } from '../../state/shop-cart/change-cart';
import { spawnRequestItems } from '../../state/shop-cart/request-items';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import type { PlaceOrderRequest } from './place-order';
import { type DishCounts, countDishes } from './table-dishes';

/** Puts the order together from what the customer has chosen on the way. */
@Injectable({ providedIn: 'root' })
export class OrderRequestService {
  private readonly acquiringCardsStateService = inject(AcquiringCardsStateService);
  private readonly cartStateService = inject(CartStateService);
  private readonly cartRequestService = inject(CartRequestService);
  private readonly cartStore = inject(CartStore);
  private readonly clockService = inject(ClockService);
  private readonly orderCommentStateService = inject(OrderCommentStateService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly orderDateTimeStateService = inject(OrderDateTimeStateService);
  private readonly orderService = inject(OrderService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly orderCartStateService = inject(OrderCartStateService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);

  /**
   * Reads the state at the moment of the call, so later changes to the cart or the customer's data
   * don't reach a request already built. Inside the institution one clock reading serves both the
   * date and the order time; elsewhere date is undefined and the called services get no override.
   */
  build(cardId: string | null): PlaceOrderRequest {
    // At a table nobody chooses a time: the kitchen begins at once.
    const date = this.orderTypeStateService.isInInstitution ? new Date(this.clockService.now()) : undefined;
    // Without a card id the spread adds nothing, so card_id is absent rather than null.
    // isPaidAtBank takes that absence to mean that no saved card was chosen.
    return {
      phone: this.orderParamsUserInfoStateService.getPhone(),
      name: this.orderParamsUserInfoStateService.getName(),
      surname: this.orderParamsUserInfoStateService.getSurname(),
      middle_name: this.orderParamsUserInfoStateService.getMiddleName(),
      date: this.cartRequestService.getDeliveryDate(true, date),
      comment: this.orderCommentStateService.comment,
      // The note for the change may still be set from cash, where another way to pay hides it.
      changeFrom: this.cartStore.isCashPayment ? this.cartStateService.changeFrom : null,
      payment_type: this.cartStateService.paymentType,
      writeOffType: this.cartRequestService.getWriteOffType(),
      write_off_bonus: this.cartStateService.writeOffBonus,
      promocodeText: this.cartStateService.promocode,
      items: spawnRequestItems(this.orderCartStateService.products, this.cartStateService.promocode),
      delivery_type: this.shopSettingsStateService.$deliveryType(),
      interval_period: this.orderDateTimeStateService.intervalPeriod,
      persons: this.orderParamsUserInfoStateService.getPersons(),
      cutlery: this.shopSettingsStateService.$settings().isCutleryEnabled
        ? this.orderParamsUserInfoStateService.getCutlery()
        : null,
      is_nearest_delivery_time: this.orderDateTimeStateService.isNearestTime,
      brand_id: this.cartStore.cartBrandId,
      order_time: this.orderService.getOrderParams(false, date),
      allowCardBinding: this.getIsAllowBindCard(),
      ...(cardId && { card_id: cardId }),
      physical_sale_point_id: this.orderService.getOrderParams().physical_sale_point_id,
    };
  }

  /** What is ordered, in short: enough to tell whether the cart still holds the same, made in the same way. */
  getContents(): string {
    // One record per feature of a line, its fields parted by spaces and the records by commas:
    // product 7 with feature 2, count 3 and choices a and b gives "7 2 3 a+b". Ids and choices
    // must therefore hold neither separator. With no wanted lines the text is empty, which
    // SentOrderService takes as the sign to clear the cart.
    return this.wantedLines
      .flatMap((line) =>
        Object.entries(line.features).map(([featureId, { count }]) =>
          [line.product.id, featureId, count, listChoices(line).join('+')].join(' '),
        ),
      )
      .join();
  }

  /** Not with a card that may be charged without the customer, nor at a table, whose bill is paid in the end. */
  isPaidAtBank({ payment_type, card_id }: PlaceOrderRequest): boolean {
    if (payment_type !== PaymentTypeCode.CARD_ONLINE || this.orderStateService.isAddingAllowed) return false;
    const card = this.acquiringCardsStateService.$list().find(({ id }) => id === card_id);
    // True without a saved card, or with one listed as explicitly not recurrent. A card id that
    // isn't in the list gives false, as undefined is not false.
    return !card_id || card?.is_recurrent === false;
  }

  /**
   * Lines of the same name are added up, since a bill knows dishes by name only: two lines with
   * counts 1 and 2 become 3.
   */
  getDishes(): DishCounts {
    return countDishes(
      this.wantedLines.map(({ product: { name = '' }, count }) => ({ name, quantity: count })),
    );
  }

  /** Without what the shop adds by itself. */
  private get wantedLines(): CartLine[] {
    // A cart left with nothing but services and promotional products counts as empty for
    // getContents, though build still passes those products on.
    return Object.values(this.orderCartStateService.products).filter(
      ({ product }) => !isService(product) && !product.is_promotional,
    );
  }

  /** A new card is saved while it pays, if the customer wants that. */
  private getIsAllowBindCard(): boolean {
    // A chosen saved card rules binding out, even while the new card's form is active and its bind
    // option is set.
    const { isActive, isBind } = this.cartStateService.newCardPayment;
    return isActive && isBind && !this.cartStateService.acquiringCardId;
  }
}

/**
 * Reverses getContents except for the choices, which are dropped: "7 2 3 a+b" gives id "7",
 * featureId "2" and count 3. Expects at least one record, because splitting an empty text still
 * yields one entry, whose count is NaN.
 */
export function readContents(contents: string): { id: string; featureId: string; count: number }[] {
  return contents.split(',').map((part) => {
    const [id, featureId, count] = part.split(' ');
    return { id, featureId, count: Number(count) };
  });
}
