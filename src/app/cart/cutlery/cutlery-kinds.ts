import type { Cutlery } from '../../core/api/records/cart';

/** In the order in which a table is laid. */
export const cutleryKinds: readonly { kind: keyof Cutlery; textKey: string }[] = [
  { kind: 'spoon', textKey: 'shop.cart.spoonLabel' },
  { kind: 'fork', textKey: 'shop.cart.forkLabel' },
  { kind: 'knife', textKey: 'shop.cart.knifeLabel' },
  { kind: 'sticks', textKey: 'shop.cart.chopsticksLabel' },
];
