import type { ProductData, ProductFeature } from '../menu/product-data.ts';
import { numberText } from '../../src/app/core/texts/numbers.ts';
import { money } from '../customers/buyer.ts';
import { SERVICE } from '../menu/product.ts';
import type { CartItem, ChosenItem, ChosenModifiers } from './cart-request.ts';
import { chooseProduct, findShortage } from './price-line.ts';
import { NO_PROMO_CODE, findPromoCode } from './promo-codes.ts';

/** Everything beside the cart itself that decides what it costs. */
export interface Terms {
  /** A product of the showcase as it is offered now, also one that can't be ordered. */
  find: (id: string) => ProductData | undefined;
  promoCode?: string;
  usedPromoCodes?: readonly string[];
  /** Bonuses on the customer's card, and how many of them he wants to spend. */
  balance?: number;
  writeOff?: number | 'max';
  /** What he may take for nothing, by the till's ids; one entry for each piece. */
  presents?: readonly string[];
  /** Whether the answer leaves out what is chosen with a dish. */
  isSilent?: boolean;
  /** Without it the customer comes and takes the order. */
  delivery?: { price: number; freeFrom?: number } | null;
}

/** A product whose modifiers are no longer told by name and price, but by how many were chosen. */
export interface PricedProduct extends Omit<ProductData, 'modifiers_info' | 'kit_info'> {
  modifiers_info: ChosenModifiers;
  kit_info?: { groups: Record<string, ChosenItem> };
}

export interface PricedItem {
  product_id: string;
  product: PricedProduct;
  feature: ProductFeature;
  count: number;
  active: boolean;
  amount: number;
  stock_count: number | null;
  error_message: string;
}

export interface PricedCart {
  items: PricedItem[];
  /** What the dishes cost without the presents among them. */
  purchaseAmount: number;
  discountQuorvane: number;
  writeOffBonus: number;
  maxWriteOffBonus: number;
  paymentAmount: number;
  canOrder: boolean;
  errorMessages: string[];
  warningMessages: string[];
  /** One product for each piece that a present pays for. */
  presents: PricedProduct[];
}

export const DELIVERY_ID = 'delivery';

/** A single piece, as it comes. */
export const one = (id: string): CartItem => ({
  id,
  count: 1,
  featureId: null,
  modifiers: { single: {}, groups: {} },
  kit: {},
});

/** How much of the stock a count takes: pieces, or kilograms of what is sold by weight. */
export function stockUnits(
  { price_factor, price_unit }: Pick<ProductData, 'price_factor' | 'price_unit'>,
  count: number,
): number {
  if (!price_factor || !price_unit) return count;
  const weight = count * Number(price_factor);
  return money(price_unit === 'г' ? weight / 1000 : weight);
}

function countError({ quantity_increment, quantity_min, name }: ProductData, count: number): string {
  const steps = count / (Number(quantity_increment) || 1);
  const isWhole = Math.abs(steps - Math.round(steps)) < 1e-6;
  return isWhole && count >= Number(quantity_min ?? 0)
    ? ''
    : `Недоступен для заказа: столько «${name}» не отмерить`;
}

function priceItem(product: ProductData, item: CartItem, isSilent = false): PricedItem {
  const chosen = chooseProduct(product, item);
  const { price, feature, modifiers, kit } = chosen;
  const error = chosen.error || (isSilent && findShortage(item, chosen));
  const refusal = product.active === false || product.available_today === false;
  const message = refusal ? product.error_message || 'Недоступен для заказа' : '';
  const error_message = message || error || countError(product, item.count);
  return {
    product_id: item.id,
    product: {
      ...product,
      modifiers_info: modifiers,
      kit_info: product.kit && { groups: kit },
    },
    feature,
    count: item.count,
    active: !error_message,
    amount: money(item.count * price),
    stock_count: product.stock_count ? Number(product.stock_count) : null,
    error_message,
  };
}

/** Lines of one product share its stock: when it is short, none of them can be ordered as it stands. */
function checkStock(items: readonly PricedItem[]): PricedItem[] {
  const wanted = new Map<string, number>();
  for (const { product_id, product, count } of items)
    wanted.set(product_id, (wanted.get(product_id) ?? 0) + stockUnits(product, count));
  return items.map((item) => {
    const { active, stock_count, product, product_id } = item;
    if (!active || stock_count === null || (wanted.get(product_id) ?? 0) <= stock_count) return item;
    const left = String(stock_count).replace('.', ',');
    return { ...item, active: false, error_message: `Осталось ${left} ${product.unit ?? 'шт'}` };
  });
}

/** The pieces that presents pay for. Each one covers a whole piece without its modifiers. */
function presentedPieces(items: readonly PricedItem[], presents: readonly string[]): PricedProduct[] {
  const left = [...presents];
  return items.flatMap(({ active, product, count }) => {
    const { external_id } = product;
    const pieces: PricedProduct[] = [];
    while (active && external_id && pieces.length + 1 <= count && left.includes(external_id)) {
      left.splice(left.indexOf(external_id), 1);
      pieces.push(product);
    }
    return pieces;
  });
}

const deliveryProduct = (price: number): ProductData => ({
  id: DELIVERY_ID,
  name: 'Доставка',
  price,
  unit: 'шт',
  type: SERVICE,
  active: true,
  has_error: false,
});

interface Discount {
  amount: number;
  gift?: PricedItem;
  error?: string;
  warning?: string;
}

function promoDiscount(sum: number, { promoCode, usedPromoCodes = [], find }: Terms): Discount {
  if (!promoCode?.trim()) return { amount: 0 };
  const promo = findPromoCode(promoCode, usedPromoCodes);
  if (typeof promo === 'string') return { amount: 0, error: promo };
  const { from = 0, gift, off, percent = 0 } = promo;
  if (sum < from)
    return { amount: 0, warning: `Для промокода добавьте ещё на ${numberText(from - sum)}\u00a0₽` };
  const product = gift ? find(gift) : undefined;
  if (gift && !product) return { amount: 0, error: NO_PROMO_CODE };
  if (!product) return { amount: money(Math.min(sum, off ?? (sum * percent) / 100)) };
  const item = priceItem({ ...product, is_promotional: true }, one(product.id));
  if (!item.active) return { amount: 0, warning: 'Подарок по этому промокоду закончился' };
  return { amount: item.amount, gift: item };
}

/** An order has one service at most: the delivery, or else the last one that was chosen. */
function withOneService(items: PricedItem[], delivery: boolean): PricedItem[] {
  const last = delivery ? undefined : items.findLast(({ product }) => product.type === SERVICE);
  return items.filter((item) => item.product.type !== SERVICE || item === last);
}

const sumOf = (items: readonly PricedItem[]) =>
  money(items.reduce((sum, { active, amount }) => sum + (active ? amount : 0), 0));

export function priceCart(cart: readonly CartItem[], terms: Terms): PricedCart {
  const { delivery, presents = [], balance = 0, writeOff = 0 } = terms;
  const errors: string[] = [];
  const wanted = cart.filter(({ id }) => id !== DELIVERY_ID);
  const known = wanted.flatMap((item) => {
    const product = terms.find(item.id);
    return product ? [priceItem(product, item, terms.isSilent)] : [];
  });
  if (known.length < wanted.length) errors.push('Некоторых блюд больше нет в меню, мы убрали их из корзины');
  const items = withOneService(checkStock(known), Boolean(delivery));
  if (items.length < known.length) errors.push('К этому заказу упаковку добавить нельзя');
  if (items.some(({ active }) => !active)) errors.push('В корзине есть недоступные товары для заказа');

  const pieces = presentedPieces(items, presents);
  const worth = pieces.reduce((sum, { price }) => sum + Number(price), 0);
  const dishes = money(sumOf(items) - worth);
  if (worth > 0 && dishes <= 0) errors.push('Подарок можно забрать вместе с заказом');
  const discount = promoDiscount(dishes, terms);
  if (discount.error) errors.push(discount.error);
  const gifts = discount.gift ? [discount.gift] : [];
  const purchaseAmount = money(dishes + sumOf(gifts));

  const afterDiscount = money(purchaseAmount - discount.amount);
  const maxWriteOffBonus = Math.floor(Math.min(balance, afterDiscount / 2));
  const writeOffBonus = writeOff === 'max' ? maxWriteOffBonus : Math.min(writeOff, maxWriteOffBonus);
  const isFree = delivery?.freeFrom !== undefined && dishes >= delivery.freeFrom;
  const fee = delivery && dishes > 0 && !isFree ? delivery.price : 0;
  return {
    items: [...items, ...gifts, ...(fee ? [priceItem(deliveryProduct(fee), one(DELIVERY_ID))] : [])],
    purchaseAmount,
    discountQuorvane: discount.amount,
    writeOffBonus,
    maxWriteOffBonus,
    paymentAmount: money(afterDiscount - writeOffBonus + fee),
    canOrder: dishes > 0 && items.every(({ active }) => active),
    errorMessages: errors,
    warningMessages: discount.warning ? [discount.warning] : [],
    presents: pieces,
  };
}
