import type { ApiResponseEnvelope } from './api-response-envelope';
import type { ProductData } from './product';

interface CategoryFields {
  id: string;
  name?: string;
  description?: string;
  raw_image_url?: string;
  image_url?: string;
  /** A link out of the app that stands among the categories. */
  is_external_url?: boolean;
  external_url?: string;
  external_id?: string;
  error_message?: string;
}

/** A category as the backend sends it. */
export interface CategoryData extends CategoryFields {
  active?: boolean;
  hidden?: boolean;
}

/** A category as the app holds it. */
export interface Category extends CategoryFields {
  is_active?: boolean;
  is_hidden?: boolean;
}

/** One category with what stands in it. A search answers the same without `category`. */
export interface ProductListAnswer extends ApiResponseEnvelope {
  category?: CategoryData;
  category_list?: CategoryData[];
  product_list?: Record<string, ProductData>;
}

/** A whole showcase by category id, as guests may read it too. */
export type ProductListNoAuth = Record<string, CategoryData & { products?: Record<string, ProductData> }>;
