/*
 * Builds the forms of records that several operations tell: products, sale points, addresses,
 * blocks and their links, customers and purchases. Small forms are nested into larger ones, and
 * `cartItem` and `buyer` also turn requests back into what the world knows. The constants are
 * built while the module loads, so a form has to stand above those that contain it; products,
 * which contain products, are looked up late instead.
 */
import { OrderType } from '../../src/app/core/codes/order-type.ts';
import type { WorkingHours } from '../../src/app/core/api/records/sale-point.ts';
import {
  type Form,
  code,
  counts,
  day,
  flag,
  id,
  idOrNone,
  keyOf,
  kept,
  lowerCase,
  many,
  moment,
  optional,
  orEmpty,
  plain,
  record,
  sum,
  untold,
  usually,
} from './form.ts';
import { retell } from './hours.ts';

const off = usually(false);
/**
 * Leaves out a 0, while null is still told as null.
 */
const none = usually(0);

// ---- the menu

const chosen = record({ single: counts, groups: counts });
const kitChoice = record({ groups: many(record({ id, modifiers: chosen })) });
/**
 * Each group id leads to a table of its own, so keys are translated on both levels: { milk: { oat:
 * 1 } } may be told as { '1000001': { '1000002': 1 } }. The `groups` of `chosen` have only their
 * outer keys translated.
 */
export const chosenByGroup = record({ single: counts, groups: many(counts) });
const feature = record({ feature_id: kept(id), is_default: off, price_diff: sum });

// What it costs stands beside the list, in `modifiers_info`.
const modifier = record({ id, price: untold, minAmount: none, defaultAmount: none, required: off });
const modifierGroup = record({
  id,
  modifiers: many(modifier),
  minAmount: none,
  required: off,
  childRestrictions: off,
});

const productFields: Record<string, Form> = {
  id,
  price: sum,
  old_price: none,
  hidden: off,
  is_promotional: off,
  error_message: optional(),
  available_today: usually(true),
  badge_is_active: off,
  badge_name: optional(),
  badge_image: optional(),
  badge_style: optional(),
  allowed_physical_sale_points: usually([], many(record({ id }))),
  features: many(feature),
  modifiers: record({ single: many(modifier), groups: many(modifierGroup) }),
  modifiers_info: many(record({ price: sum })),
  // No limit is a 0.
  stock_count: { ...plain, tell: (left) => left ?? 0 },
  kit_info: kitChoice,
};
// Sizes and the dishes of a combo are products, too.
const products: Form = {
  // `product` is read only when a value is told. With `many(product)` outside a function, loading
  // the module would throw, since `product` gets its value further down.
  tell: (value, turn, beside) => many(product).tell(value, turn, beside),
  take: (value) => value,
};
// This and the kit have to be set before `pricedProduct` copies the fields, or the sizes in a
// priced cart would go out with word ids.
productFields.children = products;
productFields.kit = record({ groups: many(record({ id, required: off, items: products })) });
export const product = record(productFields);
/** What was chosen for it only the app knows. */
export const pricedProduct = record({
  ...productFields,
  modifiers: untold,
  modifiers_info: untold,
  kit_info: untold,
});

export const categoryFields = {
  id,
  description: optional(),
  is_external_url: off,
  external_url: optional(),
  hidden: off,
  error_message: optional(),
};
export const category = record(categoryFields);

/**
 * Of { id: 1000001, count: 2, feature_id: '' }, the id becomes its name again, the count stays and
 * the feature becomes null. An id that was never handed out throws a `Misfit`.
 */
export const cartItem = record({ id, feature_id: orEmpty(id), modifiers: chosen, kit: kitChoice });

// ---- places

/** Ids in braces, parted by commas. */
const idsInBraces: Form = {
  // '{north,7}' may become '{1000001,7}': digits, braces and commas stay. A space would count as
  // part of a name.
  tell: (value, turn) =>
    typeof value === 'string' ? value.replace(/[^{},]+/g, (name) => keyOf(name, turn)) : value,
  take: (value) => value,
};

/** A table, or every second time its text; where only a text will do, always that. */
const hours: Form = {
  // `record` calls this even where the field is missing, and `retell` reads from the value at
  // once, so a sale point has to have its hours.
  tell(value, { count }) {
    if (typeof value === 'string') return JSON.stringify(retell(JSON.parse(value) as WorkingHours));
    const told = retell(value as WorkingHours);
    return count % 2 ? told : JSON.stringify(told);
  },
  take: (value) => value,
};
export const hoursTable: Form = { ...hours, tell: (value) => retell(value as WorkingHours) };

export const salePoint = record({
  id,
  order_time: hours,
  organization_brand_ids: idsInBraces,
  short_description: optional(),
  order_time_additional: optional(),
});

export const address = record({
  id,
  building: optional(),
  bld: optional(),
  str: optional(),
  apartment: optional(),
  porch: optional(),
  level: optional(),
  door_phone: optional(),
});

// ---- pages and what a tap leads to

const shopActions = ['shop', 'shop_group', 'shop_product'];

/** What an action is done with: only those of the shop take an id of their own. */
const parameter: Form = {
  tell(value, turn, beside) {
    // `beside` is the record as the world has it, so the action is found even where its own form
    // leaves it out. The first of the four that is neither null nor missing decides, even if it is
    // an empty text.
    const action =
      beside.action ?? beside.action_code ?? beside.button_action ?? beside.push_button_action_code;
    // Beside the action `shop_product`, 'latte' becomes a text such as '1000001', not a number.
    return typeof value === 'string' && value && shopActions.includes(String(action))
      ? keyOf(value, turn)
      : value;
  },
  take: (value) => value,
};

export const tap = record({
  action_param: parameter,
  action_params: parameter,
  product_showcase_id: id,
  upper_block_product_showcase_id: id,
});

/**
 * Gives `button0` to `button4` the form of a tap; a button that the block lacks stays missing.
 */
const blockButtons = Object.fromEntries([0, 1, 2, 3, 4].map((place) => [`button${place}`, tap]));

export const block = record({
  id,
  action_param: parameter,
  product_showcase_id: id,
  counter: record({ id }),
  subscription: record({ id, constraint_sale_point: off }),
  subscription_value: many(record({ expire_at: moment, sale_point_name: optional() })),
  slider_content: many(tap),
  cashbox_products: many(record({ id, price: sum })),
  text_content: tap,
  block_content: many(tap),
  hide_block_on_main: off,
  ...blockButtons,
});

export const contentItem = record({
  physical_sale_point: optional(salePoint),
  button_text: optional(),
  button_action: optional(),
  button_action_param: parameter,
  button_script_action_id: optional(),
  custom_css: optional(),
  video_url: optional(),
});

// ---- the customer

export const buyer = record({
  id,
  client_id: id,
  phone: optional(),
  name: optional(),
  surname: optional(),
  middle_name: optional(),
  email: optional(lowerCase),
  gender: optional(),
  birth_date: optional(day),
  can_change_birth_date: flag,
  is_refused_receive_messages: flag,
  is_agreed_receive_electronic_receipt: flag,
  children: usually([]),
  city_id: idOrNone,
});

export const card = record({ id, acquiring_card_id: id, last_used_at: moment });

/**
 * An `order_code` of digits stays a text here, while a purchase tells it as a number.
 */
export const message = record({
  id,
  read: flag,
  push_image_url: optional(),
  push_button_title: optional(),
  push_button_action_code: optional(),
  push_button_action_params: optional(parameter),
  rating: optional(),
  order_type: optional(),
  order_code: optional(),
  shipping_address: optional(address),
  physical_sale_point_name: optional(),
});

/** By its name, where the world says its number. */
const orderType: Form = {
  tell: (value) => (typeof value === 'number' ? OrderType.valueByCode.get(value) : value),
  take: (value) => value,
};

/**
 * Serves orders and purchases alike: an id field that an entry lacks stays missing, and one that
 * is null is told as 0.
 */
export const purchase = record({
  id,
  purchase_id: id,
  order_id: id,
  date: moment,
  delivery_date: moment,
  type: orderType,
  order_type: orderType,
  order_code: optional(code),
  external_order_code: optional(code),
  items_as_objects: many(record({ price: sum, unit_type: usually('piece') })),
  order_physical_sale_point_id: id,
  physical_sale_point_id: id,
});

export const present = record({
  id,
  physical_sale_point_ids: idsInBraces,
  gift_creation_physical_sale_point_id: id,
  gift_creation_date: moment,
  expire_at: moment,
});
