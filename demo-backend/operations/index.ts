/*
 * Gathers the operations of all modules into one table, keyed by the name under which the app
 * asks. Each module exports its own handlers, and this is where they meet. A new module needs both
 * an import and a spread below.
 */
import type { Operation as Question } from '../../src/app/core/api/operations.ts';
import type { Operation, Operations } from '../operation.ts';
import { activeOrderOperations } from './active-orders.ts';
import { bookingOperations } from './booking.ts';
import { buyerOperations } from './buyer.ts';
import { cartOperations } from './cart.ts';
import { catalogueOperations } from './catalogue.ts';
import { contentOperations } from './content.ts';
import { copyOrderOperations } from './copy-order.ts';
import { feedbackOperations } from './feedback.ts';
import { friendOperations } from './friends.ts';
import { loginOperations } from './login.ts';
import { mainPageOperations } from './main-page.ts';
import { messageOperations } from './messages.ts';
import { offerOperations } from './offers.ts';
import { orderOperations } from './orders.ts';
import { paymentOperations } from './payments.ts';
import { placeOperations } from './places.ts';
import { purchaseOperations } from './purchases.ts';
import { socialOperations } from './social.ts';
import { startOperations } from './start.ts';
import { stateOperations } from './state.ts';
import { tableOperations } from './table.ts';

/**
 * The Record part makes the compiler demand a handler for each operation name that the app's API
 * declares, so a forgotten one fails the type check. Names must differ between modules: if two
 * share one, the later spread wins without any error.
 */
export const operations: Operations & Record<Question, Operation> = {
  ...startOperations,
  ...stateOperations,
  ...loginOperations,
  ...mainPageOperations,
  ...activeOrderOperations,
  ...catalogueOperations,
  ...cartOperations,
  ...offerOperations,
  ...orderOperations,
  ...copyOrderOperations,
  ...paymentOperations,
  ...buyerOperations,
  ...purchaseOperations,
  ...messageOperations,
  ...feedbackOperations,
  ...contentOperations,
  ...friendOperations,
  ...socialOperations,
  ...placeOperations,
  ...tableOperations,
  ...bookingOperations,
};
