import {
  type ReadBy,
  flag,
  list,
  map,
  number,
  optional,
  optionalFlag,
  optionalList,
  optionalNumber,
  optionalText,
  record,
  text,
} from '../../core/api/read';
import { countryMembers } from '../../core/validation/country-info';

const readStyle = record({
  marginVertical: optionalNumber,
  marginHorizontal: optionalNumber,
  borderWidthVertical: optionalNumber,
  borderWidthHorizontal: optionalNumber,
  borderColor: optionalText,
  customCss: optionalText,
  height: optionalNumber,
  buttonHeight: optionalNumber,
  buttonInnerSpacing: optionalNumber,
  buttonOuterSpacing: optionalNumber,
  buttonBackgroundColor: optionalText,
  buttonTextColor: optionalText,
  buttonOpacity: optionalNumber,
});
export type BlockStyle = ReadBy<typeof readStyle>;

/** What a tap on a part of a block does, and how it is counted. */
const tap = {
  action_code: optionalText,
  action_params: optionalText,
  upper_block_product_showcase_id: optionalText,
  element_code: optionalText,
};

const readSlide = record({
  ...tap,
  file: text,
  name: text,
  title: optionalText,
  price: optionalNumber,
  image_width: optionalNumber,
  image_height: optionalNumber,
  parent_slider_id: optionalText,
  showcase_id: optionalText,
});
export type MainPageSlide = ReadBy<typeof readSlide>;

/** How a slider behaves. */
const readSliderOptions = record({
  autoplay: optionalFlag,
  loop: optionalFlag,
  pager: optionalFlag,
  pagination: optionalFlag,
  free_mode: optionalFlag,
  space_between: optionalNumber,
  slides_per_view: optionalNumber,
  /** Hundredths of a slide that show beside the whole ones. */
  slides_offset: optionalNumber,
  show_slide_name: optionalFlag,
  /** "main", "catalog" or "all". */
  show_slider_mode: optionalText,
});
export type BlockSliderOptions = ReadBy<typeof readSliderOptions>;

/** A product that the till suggests to add to an order. */
const readCashboxProduct = record({
  id: text,
  name: text,
  price: number,
  images_url: list(text),
  product_showcase_id: optionalText,
  element_code: optionalText,
});
export type CashboxProduct = ReadBy<typeof readCashboxProduct>;

const readButton = record({
  title: text,
  action: text,
  action_param: optionalText,
  product_showcase_id: optionalText,
  element_code: optionalText,
});
export type BlockButton = ReadBy<typeof readButton>;

const readContentButton = record({ ...tap, file: text });
export type BlockContentButton = ReadBy<typeof readContentButton>;

const readCounterValue = record({
  /** A subscription without it is still full. */
  value: optionalNumber,
  sale_point_name: optionalText,
  expire_at: optionalText,
});
export type CounterValue = ReadBy<typeof readCounterValue>;

/** Which members a block has beside the common ones follows from its type. */
export const readBlock = record({
  type: text,
  id: optionalText,
  title: optionalText,
  style: optional(readStyle),
  element_code: optionalText,
  image_param: optional(record({ width: optionalNumber, height: optionalNumber })),

  params: optional(
    record({
      balance_detailed: optionalFlag,
      balance_generate_code: optionalFlag,
      balance_card_payment_code: optionalFlag,
    }),
  ),

  image: optionalText,
  action: optionalText,
  action_param: optionalText,
  product_showcase_id: optionalText,
  button0: optional(readButton),
  button1: optional(readButton),
  button2: optional(readButton),
  button3: optional(readButton),
  button4: optional(readButton),

  slider_options: optional(readSliderOptions),
  slider_content: optionalList(readSlide),
  cashbox_products: optionalList(readCashboxProduct),

  text_content: optional(record({ ...tap, text })),

  counter: optional(record({ id: optionalText, max_value: optionalNumber })),
  counter_value: optionalList(readCounterValue),
  subscription: optional(
    record({ id: optionalText, init_value: optionalNumber, constraint_sale_point: optionalFlag }),
  ),
  subscription_value: optionalList(readCounterValue),
  hide_block_on_main: optionalFlag,
  shtamps_options: optional(
    record({
      logo: optionalText,
      surprise_logo: optionalText,
      iconSize: optionalText,
      promotion_title: optionalText,
      promotion_description: optionalText,
      link: optionalText,
      link_params: optionalText,
    }),
  ),

  block_content: optionalList(readContentButton),
  /** Set when all buttons stand side by side. */
  block_options: (sent) => (sent ? true : undefined),

  widget_hash: optionalText,
});

/** One block of the main page, with what the app adds. */
export type MainPageBlock = ReadBy<typeof readBlock> & {
  is_from_main_recommendation?: boolean;
  is_from_cart?: boolean;
  /** The stamps blocks that this one stands for. */
  data?: MainPageBlock[];
  isCommon?: boolean;
};

const readBalances = record({
  balance_total: optionalNumber,
  /** The same from backends that serve the catalogue too. */
  balanceTotal: optionalNumber,
  balance_accumulated: optionalNumber,
  balance_action: optionalNumber,
  balance_present: optionalNumber,
  next_expire: optional(record({ balance: number, expire_at: text })),
});
export type CustomerBalances = ReadBy<typeof readBalances>;

const readTransition = record({
  leftover_data: record({
    leftover: record({
      days_till_transition_ability: optionalNumber,
      data: map(record({ condition: text, leftovers: list(record({ leftover: number })) })),
    }),
  }),
});
export type GroupTransition = ReadBy<typeof readTransition>;

const readTransitionStep = record({
  order_from: number,
  order_to: number,
  buyer_group_from_name: text,
  buyer_group_to_name: text,
  /** Thresholds by the name of the condition: decimal numbers, written as text. */
  transition_condition_list: map(list(record({ value_from: optionalText }))),
});
export type GroupTransitionStep = ReadBy<typeof readTransitionStep>;

/** What the customer still needs to reach, or to keep, a loyalty group. */
export const readStatusTransitions = record({
  transition_up: list(readTransition),
  transition_down: list(readTransition),
  transition_keep: optional(
    record({
      conditions: optional(map(record({ condition: text, leftover: number }))),
      error: (sent) => (sent ? true : undefined),
    }),
  ),
  client_group_transitions_list: list(readTransitionStep),
  max_level_achieved: flag,
});
export type StatusTransitionData = ReadBy<typeof readStatusTransitions>;

/** The answer of `main-page`. */
export const readMainPage = record({
  blocks: list(readBlock),
  logo_raw: optionalText,
  ...countryMembers,
  name: optionalText,
  phone: optionalText,
  group: optionalText,
  card: optional(readBalances),
  profile_filled: optionalFlag,
  fill_profile_message: optionalText,
  is_agreed_receive_electronic_receipt: optionalFlag,
  client_group_transition_leftover: optional(readStatusTransitions),
});
export interface MainPageResponse extends ReadBy<typeof readMainPage> {
  blocks: MainPageBlock[];
}

/** The answer as the page shows it. */
export interface MainPageData extends MainPageResponse {
  logo: string | null;
  isLoggedIn: boolean;
}
