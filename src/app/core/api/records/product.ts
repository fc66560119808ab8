/** One priced variant of a product. */
export interface ProductFeature {
  feature_id: string;
  is_default: boolean;
  price_diff: number | string;
}

export interface Modifier {
  id: string;
  name: string;
  price: number | string;
  minAmount?: number | string;
  maxAmount?: number | string;
  defaultAmount?: number;
  required?: boolean;
}

export interface ModifierGroup {
  id: string;
  name: string;
  minAmount?: number | string;
  maxAmount?: number | string;
  required?: boolean;
  childRestrictions?: boolean;
  modifiers: Modifier[] | Record<string, Modifier>;
}

export interface ProductModifiers {
  single?: Modifier[];
  groups?: ModifierGroup[];
}

/** Names and prices by modifier id. */
export type ModifierInfoMap = Record<string, { name: string; price: number | string }>;

/** Chosen counts: of single modifiers by their id, of grouped ones by group and id. */
export interface ModifierSelection {
  single?: Record<string, number>;
  groups?: Record<string, Record<string, number>>;
  sum?: number;
}

export interface KitGroup {
  id: string;
  name: string;
  required?: boolean;
  items: ProductData[];
}

/** What fills each group of a combo product. */
export interface KitSelection {
  groups: Record<string, { id: string | null; modifiers: ModifierSelection | FlatModifierSelection | [] }>;
}

/** Chosen counts on their way to the backend and back: grouped ones too by their id alone. */
export interface FlatModifierSelection {
  single?: Record<string, number>;
  groups?: Record<string, number>;
}

export interface FlatKitSelection {
  groups: Record<string, { id: string | null; modifiers: FlatModifierSelection | [] }>;
}

/** What a product holds in an answer of the backend and in the app alike. */
export interface ProductFields {
  id: string;
  name?: string;
  short_description?: string;
  description?: string;
  image_url?: string | string[];
  images_url?: string[];
  cashbox_group_id?: string;
  price?: number;
  old_price?: number;
  unit?: string;
  price_unit?: string;
  price_factor?: number;
  quantity_increment?: number;
  quantity_min?: number;
  count_items_weight?: boolean;
  features?: Record<string, ProductFeature>;
  modifiers?: ProductModifiers;
  /** Names and prices in the catalogue, chosen counts in a priced cart. */
  modifiers_info?: ModifierInfoMap | FlatModifierSelection;
  has_error?: boolean;
  has_warning?: boolean;
  error_message?: string;
  is_promotional?: boolean;
  promo_id?: string;
  available_today?: boolean;
  allowed_physical_sale_points?: { id: string; amount?: number | string }[] | null;
  type?: number;
  badge_name?: string;
  badge_image?: string;
  badge_is_active?: boolean;
  badge_style?: string;
  external_id?: string;
  kit?: { groups?: KitGroup[] };
  kit_info?: FlatKitSelection;
  /** What was chosen for it as a part of a combo. */
  comboModifiers?: ModifierSelection | FlatModifierSelection | null;
  cart_add_source?: number;
  recommend_slider_id?: string;
  amount?: number;
  stock_count?: number | string | null;
  is_default?: boolean;
}

/** Some tills send these as texts, and texts would be joined where numbers are added. */
type NumericField = 'price' | 'old_price' | 'price_factor' | 'quantity_increment' | 'quantity_min' | 'amount';

/** A product as the backend sends it. */
export interface ProductData
  extends Omit<ProductFields, NumericField>, Partial<Record<NumericField, number | string | null>> {
  active?: boolean;
  hidden?: boolean;
  full_image_url?: string;
  children?: ProductData[] | Record<string, ProductData> | null;
}

/** A product as the app holds it: plain data, since the cart outlives the app as text. */
export interface ProductModel extends ProductFields {
  /** Missing counts as active. */
  is_active?: boolean;
  is_hidden?: boolean;
  /** The pictures before `images_url` was cut down to tiles, for who shows them larger. */
  source_images_url?: string[];
  children?: ProductSize[];
}

/** One of the sizes in which a product is sold: a whole product of its own. */
export type ProductSize = ProductModel;

/** What tiles and the checks before the cart receive. */
export interface ProductRow {
  product: ProductModel;
  /** What searches and filters match. */
  name: string;
}
