/*
 * Names the states that the store creates at the root and the ones that are kept, and offers both
 * lists to the injector under their tokens. `rootStates` is ordered, so moving an entry changes
 * when its state is created. Code that works with the lists can inject `ROOT_STATES` or
 * `KEPT_STATES` and need not import the single states.
 */
import { Provider } from '@angular/core';
import { AppState, LoadState as LoadAppState } from '../core/app-state/app.state';
import { IntegrationSettingsState } from '../core/integration-settings/integration-settings.state';
import { NetworkState } from '../core/network/network.state';
import { KEPT_STATES, KeptState } from '../core/storage/mobile-storage-engine';
import { AnyState } from '../core/store/define-state';
import { ROOT_STATES } from '../core/store/store';
import { StyleState } from '../core/style/style.state';
import { VariablesState } from '../core/texts/variables.state';
import { AppSettingsState } from './app-settings/app-settings.state';
import { CartState } from './cart/cart.state';
import { GeopositionState } from './geoposition/geoposition.state';
import { OrderCartState } from './order-cart/order-cart.state';
import { OrderCommentState } from './order-comment/order-comment.state';
import { OrderDateTimeState } from './order-date-time/order-date-time.state';
import { OrderParamsPaymentsState } from './order-params-payments/order-params-payments.state';
import { OrderParamsUserInfoState } from './order-params-user-info/order-params-user-info.state';
import { OrderSalePointState } from './order-sale-point/order-sale-point.state';
import { OrderTypeState } from './order-type/order-type.state';
import { LoadState as LoadOrderState, OrderState } from './order/order.state';
import { SignupSettingsState } from './signup-settings/signup-settings.state';
import { UnreadMessagesState } from './unread-messages/unread-messages.state';

/** In the order in which the store creates them. */
const rootStates: readonly AnyState[] = [
  AppState,
  AppSettingsState,
  SignupSettingsState,
  NetworkState,
  OrderState,
  StyleState,
  VariablesState,
  OrderParamsPaymentsState,
  UnreadMessagesState,
  GeopositionState,
  OrderParamsUserInfoState,
  IntegrationSettingsState,
  OrderTypeState,
  OrderDateTimeState,
  OrderSalePointState,
  OrderCommentState,
  OrderCartState,
  CartState,
];

/**
 * Pairs a state with the `LoadState` of its own module. Both modules export that name, hence the
 * aliases in the imports; a pair must not mix the two. Both states stand in `rootStates` as well.
 */
const keptStates: readonly KeptState[] = [
  { state: AppState, load: LoadAppState },
  { state: OrderState, load: LoadOrderState },
];

export function provideRootStates(): Provider[] {
  // Neither provider is `multi`, so providing a token again in the same injector replaces the
  // whole list instead of adding to it. `useValue` hands out the arrays of this module themselves,
  // not copies.
  return [
    { provide: ROOT_STATES, useValue: rootStates },
    { provide: KEPT_STATES, useValue: keptStates },
  ];
}
