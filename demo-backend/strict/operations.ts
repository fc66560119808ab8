/*
 * Finds, by the name of an operation, the form that its request is taken in and the one that its
 * answer is told in. Requests share a table of usual id fields, over which an operation may lay
 * its own; an answer has its own form or falls back to an empty one. The forms hold no state: the
 * ids and the count of answers come in with each call. A field that no form names keeps its value,
 * so a new id field goes out as a word until it is listed.
 */
import {
  type Form,
  code,
  everySecond,
  id,
  kept,
  many,
  moment,
  optional,
  orEmpty,
  plain,
  record,
  sparse,
  sum,
  untold,
  usually,
} from './form.ts';
import {
  address,
  block,
  buyer,
  card,
  cartItem,
  category,
  categoryFields,
  chosenByGroup,
  contentItem,
  hoursTable,
  message,
  present,
  pricedProduct,
  product,
  purchase,
  salePoint,
  tap,
} from './records.ts';

type Forms = Record<string, Form>;

/**
 * A missing limit becomes 5 as well, since `record` also runs the forms of fields that a request
 * leaves out: 3 stays 3, while 100000 and nothing at all both give 5.
 */
const PAGE = 5;
/** Answers hold no more entries than this, however many were asked for. */
const pageSize: Form = { tell: (value) => value, take: (value) => Math.min(Number(value ?? PAGE), PAGE) };

const interval = record({ id });

/** What a device has chosen for its order: sent by the app, and told to it again. */
const orderState: Forms = {
  address_id: kept(id),
  city_id: kept(id),
  brand_id: kept(id),
  showcase_id: kept(id),
  takeaway_physical_sale_point_id: kept(id),
  delivery_interval: interval,
};

/** Fields by which requests name things. Where the same name means something else, the operation says so below. */
const usualRequest: Forms = {
  address_id: id,
  brand_id: id,
  card_id: id,
  category_id: id,
  city_id: id,
  codeId: id,
  ids: many(id),
  images: many(id),
  interval_period: interval,
  order_id: id,
  physical_sale_point_id: id,
  physical_sale_point_ids: many(id),
  post_id: id,
  product_showcase_id: id,
  products_ids: many(id),
  purchase_id: id,
  salePointId: id,
  sale_point_id: id,
  social_id: id,
};

/**
 * Shared by the four operations that bring a cart. `items` can't stand among the usual fields, as
 * it is a record in `set-state` and a list here.
 */
const cart: Forms = { items: many(cartItem) };

/**
 * Laid over the usual fields, so an entry here wins: an empty `codeId` becomes null in
 * `registration`, while the usual form would refuse it. Of the operations listed, only
 * `shop-shipping-address-delete` has a bare `id` translated; for the others it passes as it was
 * sent.
 */
const specialRequests: Record<string, Forms> = {
  'iiko-street-list': { city_id: id },
  'order-list': { limit: pageSize },
  'purchase-list': { limit: pageSize },
  // Who comes from the mini app has been sent no code.
  registration: { city_id: id, codeId: orEmpty(id) },
  'set-state': { items: record(orderState) },
  'shop-calc-cart': cart,
  'shop-edit-order': cart,
  'shop-order-confirmation': cart,
  'shop-place-order': cart,
  'shop-shipping-address-delete': { id },
};

export function requestForm(operation: string): Form {
  // `buyer-update` may bring back what `buyer-info` told, so one form serves both directions,
  // without the usual fields. For an operation with no special fields, spreading undefined adds
  // nothing.
  return operation === 'buyer-update' ? buyer : record({ ...usualRequest, ...specialRequests[operation] });
}

/**
 * Serves three menu pages: what a page lacks stays missing, and where `product_list` is a map, its
 * keys become numbers along with the ids inside.
 */
const menuPage = record({ category, category_list: many(category), product_list: many(product) });
const salePoints = record({ sale_point_list: many(salePoint) });
const addresses = record({ list: many(address) });
const content = record({ item: contentItem, list: many(contentItem) });
const sentCode = record({ data: record({ codeId: id }) });
/**
 * `feature` is null in odd answers and missing in even ones, whatever the world holds. A null
 * `stock_count` is left out here, whereas a product tells it as 0.
 */
const pricedCart = record({
  items: many(
    record({
      product_id: id,
      product: pricedProduct,
      feature: untold,
      stock_count: usually(null),
      error_message: optional(),
    }),
  ),
  blocks: many(block),
  buyer_name: optional(),
  buyer_phone: optional(),
});

const soldThere = record({ showcases: many(id) });

/**
 * Drops fields that are false, null or an empty text, but keeps 0 and empty lists. A field named
 * here goes to its form whatever its value. Those with `everySecond` are missing from the first
 * answer, the third and so on, so the app has to start without them.
 */
const shopSettings = sparse({
  // Only a clear no counts.
  is_add_order_allow: plain,
  brands: many(record({ id, img: optional() })),
  delivery_calculation_services: usually([], many(record({ id }))),
  delivery_payment_groups: usually(
    [],
    many(
      record({
        sale_point_ids: many(id),
        delivery_override: record({ delivery: soldThere, takeaway: soldThere, preorder: soldThere }),
      }),
    ),
  ),
  max_client_buyer_children: usually(4),
  sale_points: everySecond(many(salePoint)),
  cities: many(record({ id })),
  order_and_payment_types_tree: everySecond(),
  creating_order_time_minutes: everySecond(),
  delivery_add_days: everySecond(),
  delivery_time_min_minutes: everySecond(),
  delivery_time_step_minutes: everySecond(),
  min_order_time_from_outlet_work: everySecond(),
  time_during_close_outlet: everySecond(),
  showcases: many(
    record({
      id,
      city_ids: many(id),
      client_organization_brand_id: id,
      delivery_calculation_services_id: id,
    }),
  ),
});

/**
 * In `purchase-info`, for example, a price of 290 is told as '290.00', a `discount` of 0 is left
 * out, an order code '0042' becomes 42 while 'A-42' stays a text, and an order that is null is
 * told as null in the first answer and missing in the second.
 */
const answers: Record<string, Form> = {
  'acquiring-client-buyer-card-list': record({ data: many(card) }),
  'app-start': record({
    style: record({ appMaxWidth: usually(800), contentImageRateProduct: usually(1), customCss: usually('') }),
    app_settings: sparse(),
    signup_settings: record({ delay_type: usually('today'), is_address_required: usually(false) }),
    integration_settings: sparse(),
    shop_settings: shopSettings,
  }),
  'buyer-info': buyer,
  'buyer-update': buyer,
  'city-list': record({ city_list: many(record({ id })) }),
  'content-category': content,
  'content-item': content,
  'copy-order': record({
    cart: many(record({ product, feature_id: kept(id), modifiers: chosenByGroup })),
    skippedProducts: many(id),
  }),
  'get-brand-rating-list': record({
    rating_list: many(record({ date: moment, sale_poin_name: optional() })),
  }),
  'get-nearest-sale-point': record({
    result: record({ id, order_time_all: hoursTable, nearest_delivery_time: untold }),
  }),
  'get-state': record(orderState),
  'gift-list': record({ list: many(present) }),
  'iiko-city-list': record({ list: many(record({ id })) }),
  'iiko-street-list': record({ list: many(record({ id })) }),
  'main-menu': record({ side_menu: many(tap), bottom_menu: many(tap) }),
  'main-page': record({
    blocks: many(block),
    countries: everySecond(),
    card: record({ next_expire: record({ expire_at: moment }) }),
    name: optional(),
    phone: optional(),
    group: optional(),
  }),
  'order-code-generate': record({ list: many(record({ expired_at: moment })) }),
  'order-list': record({ list: many(purchase) }),
  'product-list-no-auth-hierarchical': many(record({ ...categoryFields, products: many(product) })),
  'purchase-info': record({
    purchase: record({
      id,
      date: moment,
      discount: usually(0),
      write_off_bonus: usually(0),
      items: many(record({ price: sum, unit_type: usually('piece') })),
    }),
    order: optional(
      record({
        id,
        order_code: code,
        external_order_code: optional(code),
        delivery_date: moment,
        delivery_address: address,
      }),
    ),
  }),
  'purchase-list': record({ list: many(purchase) }),
  'push-notification-list': record({ list: many(message) }),
  'rec-sys-recommendations': record({ data: many(product) }),
  'register-table': record({ table_id: id, showcase_id: id, physical_sale_point: salePoint }),
  'related-products-recommendation': record({ data: record({ block }) }),
  'sale-point-info': salePoint,
  'sale-point-list': salePoints,
  'sale-point-order-time': record({ order_time: hoursTable }),
  'self-sale-point-list': salePoints,
  'send-login-confirmation-code': sentCode,
  'send-phone-confirmation-code': sentCode,
  'shop-active-orders': record({ data: many(record({ order_id: id, purchase_id: id, order_time: moment })) }),
  'shop-calc-cart': pricedCart,
  'shop-edit-order': record({ order_id: id }),
  'shop-order-confirmation': pricedCart,
  'shop-place-order': record({ order_id: id }),
  'shop-product-list-page': menuPage,
  'shop-product-search-list-page': menuPage,
  'shop-root-category-list-page': menuPage,
  'shop-shipping-address-add': addresses,
  'shop-shipping-address-delete': addresses,
  'shop-shipping-address-list': addresses,
  'social-earn-bonus-list': record({
    groups: many(record({ social_id: id })),
    posts: many(record({ post_id: id })),
  }),
  'upload-image': record({ imageId: id }),
};

/**
 * Even without fields of its own it walks through the whole answer and adds `revision` to the
 * records in its lists.
 */
const usualAnswer = record({});

/**
 * Without an entry, an operation tells its word ids as they are, although `requestForm` still
 * wants numbers for the usual fields. A new operation that tells ids therefore needs an entry
 * above.
 */
export const answerForm = (operation: string): Form => answers[operation] ?? usualAnswer;
