/*
 * Names the tabs of the profile, reads one from the address, and decides from the shop's settings
 * whether addresses and cards get a tab. Both checks take the same fork: payment groups decide if
 * there are some and the shop pays by them, else the general settings do.
 */
import type { ShopSettings } from '../../state/shop-settings/shop-settings';

/** The parts of the profile, as the page's address names them behind its "#". */
export const ProfileTab = {
  INFO: 'info',
  ADDRESSES: 'addresses',
  CARDS: 'cards',
  HISTORY: 'history',
} as const;
export type ProfileTab = (typeof ProfileTab)[keyof typeof ProfileTab];

type TabSettings = Pick<
  ShopSettings,
  'deliveryPaymentGroups' | 'isDeliveryEnabled' | 'isIndividualDeliveryPayment' | 'paymentTypes'
>;

const ORDER_KINDS = ['delivery', 'takeaway', 'preorder', 'in_institution'] as const;
/**
 * A string, as object keys are: `in` finds it in `{ 200: … }` too.
 */
const CARD_ONLINE = '200';

/** The page's address may name no tab, or one that doesn't exist. */
export function readTab(fragment: string | null): ProfileTab | null {
  return Object.values(ProfileTab).find((tab) => tab === fragment) ?? null;
}

export function canShowAddresses(shop: TabSettings): boolean {
  const { deliveryPaymentGroups: groups, isDeliveryEnabled, isIndividualDeliveryPayment } = shop;
  if (!groups.length || !isIndividualDeliveryPayment) return isDeliveryEnabled;
  return groups.some(({ delivery }) => delivery === true);
}

export function canShowCards(shop: TabSettings): boolean {
  const { deliveryPaymentGroups: groups, isIndividualDeliveryPayment, paymentTypes } = shop;
  if (!groups.length || !isIndividualDeliveryPayment) return CARD_ONLINE in paymentTypes;
  // One group must have the kind switched on and cards allowed for that same kind; a missing
  // condition counts as no.
  return groups.some((group) =>
    ORDER_KINDS.some((kind) => group[kind] && group.condition?.[kind]?.card_online === true),
  );
}
