import { type ReadBy, type Reader, list, number, record, text } from '../../core/api/read';
import type { LocalCart } from '../../core/api/records/cart';

/** Where a present can be had. */
export const RealizationChannel = { EVERYWHERE: 0, APP: 1, SALE_POINT: 2 } as const;
export type RealizationChannel = (typeof RealizationChannel)[keyof typeof RealizationChannel];

/** A product that the brand gives to the customer. */
export const readPresent = record({
  /** Of the product in the catalogue. */
  id: text,
  /** By this it is found in the cart. */
  external_id: text,
  name: text,
  description: text,
  short_description: text,
  price: number,
  realization_channel: number as Reader<RealizationChannel>,
  gift_creation_date: text,
  gift_creation_physical_sale_point_id: text,
  expire_at: text,
  /** Never empty: without pictures it holds an empty text. */
  images_url: readPictures,
  physical_sale_point_ids: readSalePointIds,
});
export type Present = ReadBy<typeof readPresent>;

/** As a list, as the JSON text of one, or as an address by itself. */
function readPictures(sent: unknown): string[] {
  if (Array.isArray(sent)) return sent.map(text);
  try {
    const urls = list(text)(JSON.parse(text(sent) || '[]'));
    return urls.length ? urls : [''];
  } catch {
    return [text(sent)];
  }
}

/** As a list, or as a text like "{12,34}". */
function readSalePointIds(sent: unknown): string[] {
  return Array.isArray(sent)
    ? sent.map(text)
    : text(sent)
        .replace(/^\{|\}$/g, '')
        .split(',');
}

/** Finds a present for each whole unit in the cart. Those for the sale points alone are never ordered. */
export function matchPresents(
  presents: readonly Present[],
  lines: LocalCart['products'],
): { inCart: Present[]; free: Present[] } {
  const free = [...presents];
  const inCart = Object.values(lines).flatMap(({ product: { external_id }, count }) => {
    const taken: Present[] = [];
    while (external_id && taken.length + 1 <= count) {
      const index = free.findIndex(
        (present) =>
          present.external_id === external_id &&
          present.realization_channel !== RealizationChannel.SALE_POINT,
      );
      if (index < 0) break;
      taken.push(...free.splice(index, 1));
    }
    return taken;
  });
  return { inCart, free };
}
