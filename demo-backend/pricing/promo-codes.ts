/** A promotion for whoever knows its word. */
export interface PromoCode {
  /** Percent or roubles off. */
  percent?: number;
  off?: number;
  /** A product that comes for nothing. */
  gift?: string;
  /** The smallest order it is good for. */
  from?: number;
  isOver?: boolean;
  /** Each customer may use it in one order. */
  isOnce?: boolean;
}

/** One for each way in which a cart can answer. Any other word is no promo code. */
const promoCodes: Record<string, PromoCode> = {
  ВКУСНО: { percent: 10 },
  ПРИВЕТ: { off: 200, isOnce: true },
  ПОНЧИК: { gift: 'donut' },
  ПИР: { off: 500, from: 3000 },
  ЛЕТО: { percent: 50, isOver: true },
};

export const promoKey = (text: string): string => text.trim().toUpperCase();

export const NO_PROMO_CODE = 'Промокод не найден';

/** The promotion behind a word, or the reason against it: the app knows these sentences. */
export function findPromoCode(text: string, used: readonly string[]): PromoCode | string {
  const key = promoKey(text);
  const promo = Object.hasOwn(promoCodes, key) ? promoCodes[key] : null;
  if (!promo) return NO_PROMO_CODE;
  if (promo.isOver) return 'Истёк срок действия промокода';
  if (promo.isOnce && used.includes(key)) return 'Вы уже использовали этот промокод';
  return promo;
}
