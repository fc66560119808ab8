/*
 * Holds the cart's payment choices, bonuses, promocode, loading flags and last calculated answer
 * in one record. Each action carries a payload whose properties are named after the fields they
 * change, and its handler returns a copy of the record with those fields replaced. Two kinds of
 * action do more: the payment type keeps its flag once set, and the new card flags are merged into
 * their nested object.
 */
import { CalcCartResponse } from '../../core/api/records/cart';
import { action, on, state } from '../../core/store/define-state';

/** Payment with a card that is not saved yet: whether it is chosen, and whether to save the card. */
export interface NewCardPayment {
  /**
   * Switching this on or off does not touch isBind, so the wish to save the card outlives a change
   * of payment.
   */
  isActive: boolean;
  isBind: boolean;
}

/**
 * Handlers copy this record and never change it in place, so a new field also needs an initial
 * value below.
 */
export interface CartStateRecord {
  /**
   * A payment type code such as 100, or an empty string until one is set.
   */
  paymentType: string;
  /** The customer has chosen the payment type himself. */
  paymentTypeChanged: boolean;
  /**
   * Null until an amount is set, which keeps "not given" apart from zero.
   */
  changeFrom: number | null;
  writeOffBonus: number;
  promocode: string;
  loading: boolean;
  loadingOrder: boolean;
  acquiringCardId: string | null;
  acquiringCardChanged: boolean;
  /**
   * Begins as an empty object, so readers must expect its fields to be absent before the first
   * calculation.
   */
  calcedCart: CalcCartResponse;
  showCaseIdFromBtn: string;
  actionFromBtn: string;
  newCardPayment: NewCardPayment;
}

/**
 * The flag is optional so that the app can set a default without saying anything about the
 * customer's choice.
 */
export const SetPaymentType = action<{ paymentType: string; paymentTypeChanged?: boolean }>(
  '[Cart] Set Payment Type',
);
export const SetChangeFrom = action<{ changeFrom: number | null }>('[Cart] Set Change From');
export const SetAcquiringCardId = action<{ acquiringCardId: string | null }>('[Cart] Set Acquiring Card Id');
export const SetAcquiringCardChanged = action<{ acquiringCardChanged: boolean }>(
  '[Cart] Set Acquiring Card Changed',
);
export const SetWriteOffBonus = action<{ writeOffBonus: number }>('[Cart] Set Write Off Bonus');
export const SetLoading = action<{ loading: boolean }>('[Cart] Set Loading');
export const SetLoadingOrder = action<{ loadingOrder: boolean }>('[Cart] Set Loading Order');
export const SetShowCaseIdFromBtn = action<{ showCaseIdFromBtn: string }>('[Cart] Set Show Case Id From Btn');
export const SetActionFromBtn = action<{ actionFromBtn: string }>('[Cart] Set Action From Btn');
export const SetPromocode = action<{ promocode: string }>('[Cart] Set Promocode');
export const SetCalcedCart = action<{ calcedCart: CalcCartResponse }>('[Cart] Set Calced Cart');
/**
 * The payload names a field of newCardPayment and not of the record itself, so its handler has to
 * spread both levels.
 */
export const SetNewCardPaymentIsBind = action<{ isBind: boolean }>('[Cart] Set New Card Payment Is Bind');
export const SetNewCardPaymentIsActive = action<{ isActive: boolean }>(
  '[Cart] Set New Card Payment Is Active',
);

/**
 * No handler turns paymentTypeChanged back to false: after 200 with true, setting 100 without the
 * flag gives 100 and still true. Saving a new card is on from the start, though paying with one is
 * not.
 */
export const CartState = state<CartStateRecord>(
  'CartState',
  {
    paymentType: '',
    paymentTypeChanged: false,
    changeFrom: null,
    writeOffBonus: 0,
    promocode: '',
    loading: false,
    loadingOrder: false,
    acquiringCardId: null,
    acquiringCardChanged: false,
    calcedCart: {},
    showCaseIdFromBtn: '',
    actionFromBtn: '',
    newCardPayment: { isActive: false, isBind: true },
  },
  [
    // A type set by the app later on does not undo that the customer has chosen.
    on(SetPaymentType, (record, { paymentType, paymentTypeChanged }) => ({
      ...record,
      paymentType,
      paymentTypeChanged: paymentTypeChanged || record.paymentTypeChanged,
    })),
    on(SetChangeFrom, (record, { changeFrom }) => ({ ...record, changeFrom })),
    on(SetAcquiringCardId, (record, { acquiringCardId }) => ({ ...record, acquiringCardId })),
    on(SetAcquiringCardChanged, (record, { acquiringCardChanged }) => ({
      ...record,
      acquiringCardChanged,
    })),
    on(SetWriteOffBonus, (record, { writeOffBonus }) => ({ ...record, writeOffBonus })),
    on(SetLoading, (record, { loading }) => ({ ...record, loading })),
    on(SetLoadingOrder, (record, { loadingOrder }) => ({ ...record, loadingOrder })),
    on(SetShowCaseIdFromBtn, (record, { showCaseIdFromBtn }) => ({ ...record, showCaseIdFromBtn })),
    on(SetActionFromBtn, (record, { actionFromBtn }) => ({ ...record, actionFromBtn })),
    on(SetPromocode, (record, { promocode }) => ({ ...record, promocode })),
    on(SetCalcedCart, (record, { calcedCart }) => ({ ...record, calcedCart })),
    on(SetNewCardPaymentIsBind, (record, { isBind }) => ({
      ...record,
      newCardPayment: { ...record.newCardPayment, isBind },
    })),
    on(SetNewCardPaymentIsActive, (record, { isActive }) => ({
      ...record,
      newCardPayment: { ...record.newCardPayment, isActive },
    })),
  ],
);
