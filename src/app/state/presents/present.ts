import type { LocalCart } from '../../core/api/records/cart';

/** Where a present can be had. */
export const RealizationChannel = { EVERYWHERE: 0, APP: 1, SALE_POINT: 2 } as const;
export type RealizationChannel = (typeof RealizationChannel)[keyof typeof RealizationChannel];

/** A product that the brand gives to the customer. */
export interface Present {
  description: string;
  expire_at: string;
  /** By this it is found in the cart. */
  external_id: string;
  gift_creation_date: string;
  gift_creation_physical_sale_point_id: string;
  /** Of the product in the catalogue. */
  id: string;
  name: string;
  short_description: string;
  price: number;
  realization_channel: RealizationChannel;
  /** Never empty: without pictures it holds an empty text. */
  images_url: string[];
  physical_sale_point_ids: string[];
}

/** As the backend sends it: some lists come as a JSON text, others as texts like "{12,34}". */
export type PresentData = Omit<Present, 'images_url' | 'physical_sale_point_ids'> & {
  images_url?: string[] | string | null;
  physical_sale_point_ids?: string[] | string | null;
};

export function readPresent(data: PresentData): Present {
  return {
    ...data,
    images_url: readPictures(data.images_url),
    physical_sale_point_ids: readSalePointIds(data.physical_sale_point_ids),
  };
}

function readPictures(value: PresentData['images_url']): string[] {
  if (Array.isArray(value)) return value;
  try {
    const list: unknown = JSON.parse(value || '[]');
    return Array.isArray(list) && list.length ? (list as string[]) : [''];
  } catch {
    // An address by itself.
    return [value ?? ''];
  }
}

function readSalePointIds(value: PresentData['physical_sale_point_ids']): string[] {
  if (Array.isArray(value)) return value;
  return (value ?? '').replace(/^\{|\}$/g, '').split(',');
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
