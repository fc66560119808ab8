/*
 * Tests which purchase, café and kind of feedback `likelySubjects` proposes, with and without a
 * wanted purchase.
 */
import type { PurchaseRecord } from '../../history/history-records';
import { likelySubjects } from './feedback-subject';

describe('what the customer most likely wants to rate', () => {
  // The café's id carries the purchase's id, so an expected place tells which purchase it was
  // taken from.
  const purchase = (id: string, order_type: PurchaseRecord['order_type'], more = {}) =>
    ({
      id,
      order_type,
      physical_sale_point_id: `till of ${id}`,
      physical_sale_point_name: 'Касса',
      ...more,
    }) as PurchaseRecord;
  // The order matters: the first match counts as the latest. Pizza therefore wins over soup as the
  // delivery, unless soup is wanted, and pizza alone names a café that made it.
  const purchases = [
    purchase('till', undefined),
    purchase('pizza', 'delivery', {
      order_physical_sale_point_id: 'kitchen',
      order_physical_sale_point_name: 'Кухня',
    }),
    purchase('latte', 'takeaway'),
    purchase('soup', 'delivery'),
  ];

  // A wanted purchase replaces only the pick of its own kind: with 'soup' the delivery becomes
  // soup, while the take-away stays latte.
  it.each([
    ['the latest of each kind', undefined, 'restaurant', 'till of till', 'pizza', 'latte'],
    ['a delivery', 'soup', 'delivery', 'till of soup', 'soup', 'latte'],
    ['an order for take-away', 'latte', 'takeAway', 'till of latte', 'pizza', 'latte'],
    ['a purchase at the till', 'till', 'restaurant', 'till of till', 'pizza', 'latte'],
    ['the café that made an order', 'pizza', 'delivery', 'kitchen', 'pizza', 'latte'],
    ['the latest, when the wanted one is gone', 'gone', 'restaurant', 'till of till', 'pizza', 'latte'],
  ])('%s', (_, wanted, type, place, delivery, takeAway) => {
    expect(likelySubjects(purchases, wanted)).toMatchObject({
      type,
      place: { id: place },
      delivery: { id: delivery },
      takeAway: { id: takeAway },
    });
  });

  it('nothing, when he has bought nothing', () => {
    expect(likelySubjects([])).toEqual({
      type: 'restaurant',
      place: { id: null, name: null },
      delivery: null,
      takeAway: null,
    });
  });
});
