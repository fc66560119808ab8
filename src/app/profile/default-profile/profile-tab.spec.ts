/*
 * Runs both tab checks over one table of shop settings. Each row replaces some properties of a
 * base shop that takes cards online and delivers, and says which of the two tabs should then show.
 * The rows cover the general settings, the groups, and the flag that chooses between them.
 */
import { canShowAddresses, canShowCards } from './profile-tab';

const shop = {
  paymentTypes: { 200: 'Картой онлайн' },
  isDeliveryEnabled: true,
  isIndividualDeliveryPayment: true,
  deliveryPaymentGroups: [],
};
const group = { sale_point_ids: [] };

// In the second row the group has takeaway on but its card condition under delivery, so no kind
// has both and cards stay hidden.
it.each([
  { how: 'the shop takes cards and delivers', settings: {}, cards: true, addresses: true },
  {
    how: 'it has cafés that do neither',
    settings: {
      deliveryPaymentGroups: [{ ...group, takeaway: true, condition: { delivery: { card_online: true } } }],
    },
    cards: false,
    addresses: false,
  },
  {
    how: 'one of its cafés does both',
    settings: {
      paymentTypes: {},
      isDeliveryEnabled: false,
      deliveryPaymentGroups: [
        group,
        { ...group, delivery: true, condition: { delivery: { card_online: true } } },
      ],
    },
    cards: true,
    addresses: true,
  },
  {
    how: 'what its cafés do does not count',
    settings: { isIndividualDeliveryPayment: false, deliveryPaymentGroups: [group] },
    cards: true,
    addresses: true,
  },
])('shows addresses and cards by what can be done with them: $how', ({ settings, cards, addresses }) => {
  // The spread swaps whole properties, so `paymentTypes: {}` leaves no trace of the base shop's
  // 200.
  expect(canShowCards({ ...shop, ...settings })).toBe(cards);
  expect(canShowAddresses({ ...shop, ...settings })).toBe(addresses);
});
