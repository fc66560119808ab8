/*
 * Puts the parts of an order into words, such as its address, time, contact and payment, and picks
 * a payment type and a card for the customer. The text methods look at the current order type and
 * the related state, build a text key from them and fetch the text from the variables service.
 * Where the state already holds a value, such as a place or a full name, that value comes before
 * the text. The methods that clear or set something write to other state services, as this one
 * keeps no state of its own. Clearing comments compares the new type with the one still in the
 * state, so it has to happen before the new type is set.
 */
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

/**
 * Looked up with the current type's name in getTextOfType; a type without an entry here gets an
 * empty header.
 */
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
  private readonly cartStore = inject(CartStore);
  private readonly cartStateService = inject(CartStateService);
  private readonly orderCommentStateService = inject(OrderCommentStateService);
  private readonly orderParamsUserInfoStateService = inject(OrderParamsUserInfoStateService);
  private readonly deliveryAddressService = inject(DeliveryAddressService);
  private readonly deliveryOverrideFlagService = inject(DeliveryOverrideFlagService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly orgService = inject(OrgService);
  private readonly orderParamsPaymentsStateService = inject(OrderParamsPaymentsStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexDeliveryService = inject(YandexDeliveryService);

  /** One client's guests order ahead to a table, and its number is all that says where they sit. */
  get isTableNumberAsked(): boolean {
    return this.orgService.isKetto && !!this.orderTypeStateService.type?.isPreorder;
  }

  /**
   * When a table number is asked for, title and placeholder share one text. Otherwise the title
   * takes orderComment and the placeholder takes comment.
   */
  getCommentAreaName(kind: 'title' | 'placeholder'): string {
    const name = this.isTableNumberAsked ? 'tableNumber' : kind === 'title' ? 'orderComment' : 'comment';
    return this.variablesStateService.getVariable(`order.commentAreaPlaceholder.${name}`);
  }

  /** One client's comment on a pre-order is the table number: it is cleared when the type changes to or from that. */
  clearComments(newTypeCode: number | undefined): void {
    const codes = [newTypeCode, this.orderTypeStateService.type?.code];
    const isPreorder = (code?: number) => code === OrderType.TYPE_PREORDER;
    // Both codes must be known and exactly one of them must be the pre-order. Going from pre-order
    // to delivery counts 1 and clears; pre-order to pre-order counts 2 and delivery to take-away
    // counts 0, and both keep the comment. Before a first type is set nothing is cleared.
    if (this.orgService.isKetto && codes.every(Boolean) && codes.filter(isPreorder).length === 1) {
      this.orderCommentStateService.setComment('');
    }
  }

  /**
   * The override is asked first, so its general header also replaces the one for bookings.
   */
  getAddressHeader(): string {
    if (this.deliveryOverrideFlagService.isNeedOverride)
      return this.variablesStateService.getVariable('order.addressHeader');
    // Organisations have no text for a booking.
    if (this.orderTypeStateService.type?.isBooking) return 'Где забронировать';
    return this.getTextOfType(OrderTypeAddressLabelKey);
  }

  /**
   * For a delivery the place is the title found in the given addresses for the chosen id, for
   * other types the name of the sale point. A text that asks for the place stands in while there
   * is none.
   */
  getAddressDescription(addresses: readonly DeliveryAddress[]): string {
    const { type } = this.orderTypeStateService;
    const place = type?.isDelivery
      ? this.deliveryAddressService.getAddressTitle(
          addresses,
          this.orderSalePointStateService.deliveryAddressId,
        )
      : this.orderSalePointStateService.orderSalePoint?.name;
    // Without a type, or with one that needs no address, the answer is empty even if a sale point
    // is still set.
    if (!type?.needAddress) return '';
    // Used only when the place is empty. A type that is neither take-away nor pre-order, such as a
    // delivery, ends up with order.address.empty.
    const missing = type.isTakeAway ? 'takeAway' : type.isPreorder ? 'preorder' : 'empty';
    return place || this.variablesStateService.getVariable(`order.address.${missing}`);
  }

  getTimeHeader(): string {
    if (this.deliveryOverrideFlagService.isNeedOverride)
      return this.variablesStateService.getVariable('order.dateHeader.implicit');
    // Delivery is kept out of timeHeaderKeys because it has two texts, and which one fits depends
    // on a signal that can change.
    if (!this.orderTypeStateService.isDelivery) return this.getTextOfType(timeHeaderKeys);
    const kind = this.yandexDeliveryService.$isYaDeliveryEnabled() ? 'deliveryYandex' : 'delivery';
    return this.variablesStateService.getVariable(`order.dateHeader.dateAndTime.${kind}`);
  }

  getContactHeader(): string {
    const kind = this.orderTypeStateService.isDelivery ? 'contactData' : 'yourData';
    return this.variablesStateService.getVariable(`order.contactHeader.${kind}`);
  }

  getContactDescription(): string {
    return (
      this.orderParamsUserInfoStateService.getFullName() ||
      this.variablesStateService.getVariable('order.contactDescription.fullName')
    );
  }

  /**
   * The map goes from payment code to name, so an empty code, or one that isn't offered now, finds
   * nothing and gives the prompt to choose.
   */
  getTypePaymentName(paymentType: string): string {
    return (
      this.cartStore.correctPaymentTypes[paymentType] ||
      this.variablesStateService.getVariable('order.selectPaymentTypeLabel')
    );
  }

  /** The card that the customer paid with last. */
  autoSetCard({ $lastUsedCard, $list }: AcquiringCardsStateService): void {
    // Without a last used card the first of the list is taken. With an empty list the card id
    // stays as it was.
    const card = $lastUsedCard() ?? $list().at(0);
    if (card) this.cartStore.setAcquiringCardId(card.id);
  }

  /** Replaces a payment type that nobody has chosen. Of several, the second is the one that most people take. */
  autoSetPaymentType(): void {
    // This comes before the offer is read, so a type that the customer chose isn't touched here.
    if (this.cartStateService.paymentTypeChanged) return;
    const offered = Object.keys(this.cartStore.correctPaymentTypes);
    // Where the ways to pay depend on the place, there are none before one is chosen.
    if (!offered.length && this.cartStore.isAddressEmpty) return;
    const lastUsed =
      this.orderParamsPaymentsStateService.getLastUsedPaymentType(this.orderTypeStateService.type?.code) ??
      '';
    // The last used type wins if it is offered now. Otherwise the order of Object.keys matters:
    // codes that are whole numbers come in ascending order, however they were added, so of 100,
    // 200 and 300 the second is 200. A single code is taken itself, and an empty offer gives an
    // empty string, which takes away the type set before.
    const paymentType = offered.includes(lastUsed) ? lastUsed : (offered[1] ?? offered[0] ?? '');
    if (paymentType !== this.cartStateService.paymentType) this.cartStateService.setPaymentType(paymentType);
  }

  /**
   * A type that has no key in the given map gives an empty string instead of asking for a text
   * without a name.
   */
  private getTextOfType(keys: Readonly<Record<string, string | undefined>>): string {
    const key = keys[this.orderTypeStateService.currentType];
    return key ? this.variablesStateService.getVariable(key) : '';
  }
}
