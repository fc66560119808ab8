import { AppSettingsState } from './app-settings/app-settings.state';
import { AppState } from '../core/app-state/app.state';
import { CartState } from './cart/cart.state';
import { GeopositionState } from './geoposition/geoposition.state';
import { IntegrationSettingsState } from '../core/integration-settings/integration-settings.state';
import { ModifiersState } from './modifiers/modifiers.state';
import { NetworkState } from '../core/network/network.state';
import { OrderCartState } from './order-cart/order-cart.state';
import { OrderCommentState } from './order-comment/order-comment.state';
import { OrderDateTimeState } from './order-date-time/order-date-time.state';
import { OrderParamsPaymentsState } from './order-params-payments/order-params-payments.state';
import { OrderParamsUserInfoState } from './order-params-user-info/order-params-user-info.state';
import { OrderSalePointState } from './order-sale-point/order-sale-point.state';
import { OrderTypeState } from './order-type/order-type.state';
import { OrderState } from './order/order.state';
import { SignupSettingsState } from './signup-settings/signup-settings.state';
import { StyleState } from '../core/style/style.state';
import { UnreadMessagesState } from './unread-messages/unread-messages.state';
import { VariablesState } from '../core/texts/variables.state';
import { AnyState } from '../core/store/define-state';

/** All states of the app, in the order in which the store creates them. */
export const ROOT_STATES: readonly AnyState[] = [
  AppState,
  AppSettingsState,
  SignupSettingsState,
  NetworkState,
  OrderState,
  StyleState,
  VariablesState,
  OrderParamsPaymentsState,
  UnreadMessagesState,
  ModifiersState,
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
