import type { CalcCartResponse } from '../../../core/api/records/cart';
import { isPromocodeError } from '../../promocode-errors';

export type PromocodeState = 'valid' | 'invalid' | 'invalidByTerms';

/** What became of a promo code. An answer without warnings at all says nothing about it. */
export function promocodeState({
  discountQuorvane,
  items = [],
  errorMessages = [],
  warningMessages,
}: CalcCartResponse): PromocodeState | undefined {
  if (errorMessages.some(isPromocodeError)) return 'invalid';
  if (!warningMessages) return undefined;
  if (warningMessages.length) return 'invalidByTerms';
  const hasGift = items.some(({ product }) => product?.is_promotional);
  return discountQuorvane || hasGift ? 'valid' : 'invalid';
}
