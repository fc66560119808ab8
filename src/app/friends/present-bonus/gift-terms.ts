import { number, optionalFlag, record, withDefault } from '../../core/api/read';

/** How much the customer can give to somebody, and whether he has bought anything yet. Only a clear "no" counts. */
export const readGiftTerms = record({
  max_bonus: number,
  purchase_exists: withDefault(optionalFlag, true),
});
