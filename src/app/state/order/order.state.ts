/*
 * Holds the record of the customer's table and of the order made there, with the actions that
 * change it. A dispatched action reaches the `on` case registered for it, which builds a new
 * record from the current one and the action's payload instead of writing into the old one. The
 * setters replace a single field and leave the rest as they are.
 */
import { SalePoint } from '../../core/api/records/sale-point';
import { action, on, state } from '../../core/store/define-state';

/** The table at which the customer orders in the venue. */
export interface OrderStateRecord {
  /** Set while a table is registered. */
  deskNumber: string;
  deskTitle: string;
  deskQrUrl: string;
  orderId: string;
  isAddOrderAllow: boolean;
  physicalSalePoint: SalePoint | null;
  showCaseId: string;
}

/**
 * Resetting puts this very object into the store, so nothing may write to it.
 */
const defaults: OrderStateRecord = {
  deskNumber: '',
  deskTitle: '',
  deskQrUrl: '',
  orderId: '',
  isAddOrderAllow: false,
  physicalSalePoint: null,
  showCaseId: '',
};

/**
 * Lays the given fields over the record: those left out keep their value, and a null state changes
 * none, since spreading null adds nothing.
 */
export const LoadState = action<{ state: Partial<OrderStateRecord> | null }>('[Order] Load state');
export const ResetState = action('[Order] Reset state');
/**
 * The payload key differs from the field `deskQrUrl`, so its case maps the name by hand.
 */
export const SetQrUrlDesk = action<{ qrUrlDesk: string }>('[Order] Set qr url desk');
export const SetDeskNumber = action<{ deskNumber: string }>('[Order] Set desk number');
export const SetDeskTitle = action<{ deskTitle: string }>('[Order] Set desk title');
export const SetShowCaseId = action<{ showCaseId: string }>('[Order] Set showcase id');
export const SetOrderId = action<{ orderId: string }>('[Order] Set order id');
export const SetIsAddOrderAllow = action<{ isAddOrderAllow: boolean }>('[Order] Set is add order allow');
export const SetPhysicalSalePoint = action<{ physicalSalePoint: SalePoint | null }>(
  '[Order] Set physical sale point',
);
/**
 * Takes the order id, sale point and showcase back to their defaults too, not just the desk
 * fields.
 */
export const ClearRegisteredDesk = action('[Order] Clear registered desk');

export const OrderState = state('OrderState', defaults, [
  on(LoadState, (record, { state }) => ({ ...record, ...state })),
  on(ResetState, () => defaults),
  on(SetQrUrlDesk, (record, { qrUrlDesk }) => ({ ...record, deskQrUrl: qrUrlDesk })),
  on(SetDeskNumber, (record, { deskNumber }) => ({ ...record, deskNumber })),
  on(SetDeskTitle, (record, { deskTitle }) => ({ ...record, deskTitle })),
  on(SetShowCaseId, (record, { showCaseId }) => ({ ...record, showCaseId })),
  on(SetOrderId, (record, { orderId }) => ({ ...record, orderId })),
  on(SetIsAddOrderAllow, (record, { isAddOrderAllow }) => ({ ...record, isAddOrderAllow })),
  on(SetPhysicalSalePoint, (record, { physicalSalePoint }) => ({ ...record, physicalSalePoint })),
  // Whether more may be ordered is a setting of the shop, not of the table.
  on(ClearRegisteredDesk, ({ isAddOrderAllow }) => ({ ...defaults, isAddOrderAllow })),
]);
