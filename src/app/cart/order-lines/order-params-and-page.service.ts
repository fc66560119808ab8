import { Injectable, inject } from '@angular/core';
import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { OrderType, OrderTypeAddressLabelKey } from '../../core/codes/order-type';
import { OrgService } from '../../core/org/org.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { DeliveryAddressService } from '../../order-options/choose-address/delivery-address.service';
import type { AcquiringCardsStateService } from '../../state/acquiring-cards/acquiring-cards-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { DeliveryOverrideFlagService } from '../../state/delivery-override/delivery-override-flag.service';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderParamsPaymentsStateService } from '../../state/order-params-payments/order-params-payments-state.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { YandexDeliveryService } from '../../state/yandex-delivery/yandex-delivery.service';

const timeHeaderKeys: Readonly<Record<string, string | undefined>> = {
  isTakeAway: 'order.dateHeader.dateAndTime.takeaway',
  isPreorder: 'order.dateHeader.dateAndTime.preorder',
  isOrderInShop: 'order.dateHeader.dateAndTime.order',
};

/**
 * How the order parameters sheet and the checkout word the order alike, and what both choose for the customer
 * until he does. The texts only read, so templates may ask for them as often as they like.
 */
@Injectable({ providedIn: 'root' })
export class OrderParamsAndPageService {
  private readonly cart = inject(CartStore);
  private readonly cartState = inject(CartStateService);
  private readonly comment = inject(OrderCommentStateService);
  private readonly customer = inject(OrderParamsUserInfoStateService);
  private readonly deliveryAddress = inject(DeliveryAddressService);
  private readonly deliveryOverride = inject(DeliveryOverrideFlagService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly org = inject(OrgService);
  private readonly payments = inject(OrderParamsPaymentsStateService);
  private readonly salePoint = inject(OrderSalePointStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly yandexDelivery = inject(YandexDeliveryService);

  /** One client's guests order ahead to a table, and its number is all that says where they sit. */
  get isTableNumberAsked(): boolean {
    return this.org.isKetto && !!this.orderType.type?.isPreorder;
  }

  getCommentAreaName(kind: 'title' | 'placeholder'): string {
    const name = this.isTableNumberAsked ? 'tableNumber' : kind === 'title' ? 'orderComment' : 'comment';
    return this.texts.getVariable(`order.commentAreaPlaceholder.${name}`);
  }

  /** A table number is no comment on another kind of order, nor the other way round. */
  clearComments(newTypeCode: number | undefined): void {
    const codes = [newTypeCode, this.orderType.type?.code];
    const isPreorder = (code?: number) => code === OrderType.TYPE_PREORDER;
    if (this.org.isKetto && codes.every(Boolean) && codes.filter(isPreorder).length === 1) {
      this.comment.setComment('');
    }
  }

  getAddressHeader(): string {
    if (this.deliveryOverride.isNeedOverride) return this.texts.getVariable('order.addressHeader');
    return this.getTextOfType(OrderTypeAddressLabelKey);
  }

  getAddressDescription(addresses: readonly DeliveryAddress[]): string {
    const { type } = this.orderType;
    const place = type?.isDelivery
      ? this.deliveryAddress.getAddressTitle(addresses, this.salePoint.deliveryAddressId)
      : this.salePoint.orderSalePoint?.name;
    if (!type?.needAddress || type.isBooking) return '';
    const missing = type.isDelivery ? 'empty' : type.isTakeAway ? 'takeAway' : 'preorder';
    return place || this.texts.getVariable(`order.address.${missing}`);
  }

  getTimeHeader(): string {
    if (this.deliveryOverride.isNeedOverride) return this.texts.getVariable('order.dateHeader.implicit');
    if (!this.orderType.isDelivery) return this.getTextOfType(timeHeaderKeys);
    const kind = this.yandexDelivery.$isYaDeliveryEnabled() ? 'deliveryYandex' : 'delivery';
    return this.texts.getVariable(`order.dateHeader.dateAndTime.${kind}`);
  }

  getContactHeader(): string {
    const kind = this.orderType.isDelivery ? 'contactData' : 'yourData';
    return this.texts.getVariable(`order.contactHeader.${kind}`);
  }

  getContactDescription(): string {
    return this.customer.getFullName() || this.texts.getVariable('order.contactDescription.fullName');
  }

  getTypePaymentName(paymentType: string): string {
    return (
      this.cart.correctPaymentTypes[paymentType] || this.texts.getVariable('order.selectPaymentTypeLabel')
    );
  }

  /** The card that the customer paid with last. */
  autoSetCard({ $lastUsedCard, $list }: AcquiringCardsStateService): void {
    const card = $lastUsedCard() ?? $list().at(0);
    if (card) this.cart.setAcquiringCardId(card.id);
  }

  /** Replaces a payment type that nobody has chosen. Of several, the second is the one that most people take. */
  autoSetPaymentType(): void {
    if (this.cartState.paymentTypeChanged) return;
    const offered = Object.keys(this.cart.correctPaymentTypes);
    // Where each place is paid in its own ways, none is known before the place.
    if (!offered.length && this.cart.isAddressEmpty) return;
    const lastUsed = this.payments.getLastUsedPaymentType(this.orderType.type?.code) ?? '';
    const paymentType = offered.includes(lastUsed) ? lastUsed : (offered[1] ?? offered[0] ?? '');
    if (paymentType !== this.cartState.paymentType) this.cartState.setPaymentType(paymentType);
  }

  private getTextOfType(keys: Readonly<Record<string, string | undefined>>): string {
    const key = keys[this.orderType.currentType];
    return key ? this.texts.getVariable(key) : '';
  }
}
