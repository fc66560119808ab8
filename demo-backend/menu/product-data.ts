/** A till's records, in the mixed forms that tills have: sums as texts, lists as tables. */

export interface ProductFeature {
  feature_id: string;
  is_default: boolean;
  /**
   * May be a text such as '90.50', so convert it before adding, or the sum becomes a joined
   * string.
   */
  price_diff: number | string;
}

export interface Modifier {
  id: string;
  name: string;
  price: number | string;
  minAmount?: number;
  maxAmount?: number;
  defaultAmount?: number;
  required?: boolean;
}

export interface ModifierGroup {
  id: string;
  name: string;
  minAmount?: number;
  maxAmount?: number;
  required?: boolean;
  childRestrictions?: boolean;
  /**
   * `Object.values` reads both forms alike, as `modifiersOf` does.
   */
  modifiers: Modifier[] | Record<string, Modifier>;
}

export interface ProductModifiers {
  single?: Modifier[];
  groups?: ModifierGroup[];
}

/** Names and prices by modifier id. */
export type ModifierInfo = Record<string, Pick<Modifier, 'name' | 'price'>>;

export interface ProductData {
  id: string;
  external_id?: string;
  name?: string;
  short_description?: string;
  description?: string;
  image_url?: string;
  images_url?: string[];
  full_image_url?: string;
  price?: number | string;
  /**
   * `toProduct` sends 0 where there is no old price.
   */
  old_price?: number;
  unit?: string;
  price_unit?: string;
  price_factor?: number;
  quantity_increment?: number;
  quantity_min?: number;
  count_items_weight?: boolean;
  type?: number;
  active?: boolean;
  hidden?: boolean;
  available_today?: boolean;
  /**
   * An empty list comes from a dish without `soldAt`, so it stands for no restriction, not for
   * "sold nowhere".
   */
  allowed_physical_sale_points?: { id: string; amount?: number }[];
  /**
   * Left out for a dish without a limit.
   */
  stock_count?: string;
  has_error?: boolean;
  error_message?: string;
  is_promotional?: boolean;
  badge_is_active?: boolean;
  badge_name?: string;
  badge_image?: string;
  badge_style?: string;
  features?: Record<string, ProductFeature>;
  modifiers?: ProductModifiers;
  /**
   * One flat record for groups and single modifiers; with a repeated id the later entry wins, and
   * single ones come last.
   */
  modifiers_info?: ModifierInfo;
  kit?: { groups: { id: string; name: string; required: boolean; items: ProductData[] }[] };
  /**
   * The sizes, as a list or by id. A size has no children of its own.
   */
  children?: ProductData[] | Record<string, ProductData>;
  is_default?: boolean;
}
