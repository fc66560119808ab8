/*
 * Gives the rest of the app one injectable service for the cart's payment and pricing state. The
 * facade exposes the listed fields for reading, and the setters dispatch the matching actions,
 * whose handlers in CartState produce the new record.
 */
import { Injectable } from '@angular/core';
import { filter, firstValueFrom } from 'rxjs';
import { stateFacade } from '../../core/store/state-facade';
import {
  CartState,
  SetAcquiringCardChanged,
  SetAcquiringCardId,
  SetActionFromBtn,
  SetCalcedCart,
  SetChangeFrom,
  SetLoading,
  SetLoadingOrder,
  SetNewCardPaymentIsActive,
  SetNewCardPaymentIsBind,
  SetPaymentType,
  SetPromocode,
  SetShowCaseIdFromBtn,
  SetWriteOffBonus,
} from './cart.state';

/** How the cart is paid, and how the backend priced it. */
@Injectable({ providedIn: 'root' })
export class CartStateService extends stateFacade(
  CartState,
  'paymentType',
  'paymentTypeChanged',
  'changeFrom',
  'acquiringCardId',
  'acquiringCardChanged',
  'writeOffBonus',
  'loading',
  'loadingOrder',
  'showCaseIdFromBtn',
  'actionFromBtn',
  'promocode',
  'calcedCart',
  'newCardPayment',
) {
  /**
   * The second argument names the payload property that carries the value, so it has to be the one
   * the action declares.
   */
  readonly setChangeFrom = this.setter(SetChangeFrom, 'changeFrom');
  readonly setAcquiringCardId = this.setter(SetAcquiringCardId, 'acquiringCardId');
  readonly setAcquiringCardChanged = this.setter(SetAcquiringCardChanged, 'acquiringCardChanged');
  readonly setWriteOffBonus = this.setter(SetWriteOffBonus, 'writeOffBonus');
  readonly setLoading = this.setter(SetLoading, 'loading');
  readonly setLoadingOrder = this.setter(SetLoadingOrder, 'loadingOrder');
  readonly setShowCaseIdFromBtn = this.setter(SetShowCaseIdFromBtn, 'showCaseIdFromBtn');
  readonly setActionFromBtn = this.setter(SetActionFromBtn, 'actionFromBtn');
  readonly setPromocode = this.setter(SetPromocode, 'promocode');
  readonly setCalcedCart = this.setter(SetCalcedCart, 'calcedCart');
  /**
   * The key is isBind and not newCardPayment: the handler merges this one flag and leaves isActive
   * alone.
   */
  readonly setNewCardPaymentIsBind = this.setter(SetNewCardPaymentIsBind, 'isBind');
  readonly setNewCardPaymentIsActive = this.setter(SetNewCardPaymentIsActive, 'isActive');

  /** `paymentTypeChanged` says that the customer himself chose; from then on no default replaces his choice. */
  setPaymentType(paymentType: string, paymentTypeChanged?: boolean): void {
    // Written out because the action carries two values. Leaving out the flag keeps the one
    // already stored.
    this.store.dispatch(SetPaymentType({ paymentType, paymentTypeChanged }));
  }

  /** Resolves once no price is on its way. */
  async priced(): Promise<void> {
    // Waits for the first false of loading and then unsubscribes; whoever starts a calculation has
    // to set loading before others wait here.
    await firstValueFrom(this.loading$.pipe(filter((isLoading) => !isLoading)));
  }
}
