/*
 * Turns a past order back into a cart. The purchase is found among the customer's own, its lines
 * are matched with today's catalogue, and what is no longer offered is reported by id instead of
 * being put into the cart.
 */
import type { ModifierSelection } from '../../src/app/core/api/records/product';
import type { ProductData } from '../menu/product-data.ts';
import { type Operations, Refusal, customer } from '../operation.ts';
import type { ChosenModifiers } from '../pricing/cart-request.ts';
import { catalogueOf } from './occasion.ts';

/** Counts of grouped modifiers by their groups again, as a cart holds them. */
function selection({ modifiers }: ProductData, { single, groups }: ChosenModifiers): ModifierSelection {
  // The order holds counts by modifier id alone. With counts { m1: 2 } and a group g1 of m1 and
  // m2, this gives { g1: { m1: 2 } }; missing and zero counts drop out, and a group with nothing
  // chosen stays as an empty object.
  const counts = (modifiers?.groups ?? []).map((group) => {
    const chosen = Object.values(group.modifiers).filter(({ id }) => groups[id]);
    return [group.id, Object.fromEntries(chosen.map(({ id }) => [id, groups[id]]))] as const;
  });
  return { single, groups: Object.fromEntries(counts) };
}

export const copyOrderOperations = {
  'copy-order': (call) => {
    const id = call.body.text('order_id');
    const purchase = customer(call).purchases.find(({ order }) => order?.id === id);
    if (!purchase) throw new Refusal('Такого заказа нет');
    const catalogue = catalogueOf(call);
    // Lines without an item vanish here, so they appear neither in the cart nor among the skipped.
    const lines = purchase.lines.flatMap(({ item }) =>
      item ? [{ item, product: catalogue.find(item.id) }] : [],
    );
    // A product without available_today counts as available; only an explicit false excludes it.
    // One that the catalogue no longer has isn't offered either.
    const isOffered = ({ product }: { product?: ProductData }) =>
      product?.active && product.available_today !== false;
    return {
      cart: lines.filter(isOffered).map(({ item, product = { id: item.id } }) => ({
        // A combo is ordered with what was in it.
        product: product.kit ? { ...product, kit_info: { groups: item.kit } } : product,
        feature_id: item.featureId ?? '',
        count: item.count,
        modifiers: selection(product, item.modifiers),
      })),
      skippedProducts: lines.filter((line) => !isOffered(line)).map(({ item }) => item.id),
    };
  },
} satisfies Operations;
