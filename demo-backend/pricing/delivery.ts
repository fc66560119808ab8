import type { Session } from '../customers/session.ts';
import type { DemoOrganization } from '../organizations/organization.ts';
import type { Terms } from './price-cart.ts';

export const OWN_DELIVERY = { price: 149, freeFrom: 2000 };
/** An outside courier names his price for good only when the order is confirmed. */
const COURIER_ESTIMATE = 240;
const COURIER_PRICE = 260;
/** By how much the outside courier raises his price at the confirmation. */
const COURIER_RISE = 40;

/** Whether an outside service prices and carries what is ordered here. */
export function hasCourier({ shopSettings }: DemoOrganization): boolean {
  const showcases = shopSettings.showcases as { delivery_calculation_services_id?: string }[];
  return showcases.some(({ delivery_calculation_services_id }) => delivery_calculation_services_id);
}

export function deliveryTerms(
  organization: DemoOrganization,
  { state, table, hasCourierRisen }: Session,
  isFinal: boolean,
): Terms['delivery'] {
  if (state.type !== 'delivery' || table) return null;
  if (!hasCourier(organization)) return OWN_DELIVERY;
  return { price: isFinal ? COURIER_PRICE + (hasCourierRisen ? COURIER_RISE : 0) : COURIER_ESTIMATE };
}
