import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import type { CountryInfo } from '../../core/validation/country-info';

export interface BlockStyle {
  marginVertical?: number;
  marginHorizontal?: number;
  borderWidthVertical?: number;
  borderWidthHorizontal?: number;
  borderColor?: string;
  customCss?: string;
  height?: number;
  buttonHeight?: number;
  buttonInnerSpacing?: number;
  buttonOuterSpacing?: number;
  buttonBackgroundColor?: string;
  buttonTextColor?: string;
  buttonOpacity?: number;
}

export interface MainPageSlide {
  file: string;
  name?: string;
  action_code?: string;
  action_params?: string;
  title?: string;
  upper_block_product_showcase_id?: string;
  element_code?: string;
  price?: number;
  image_width?: number;
  image_height?: number;
  parent_slider_id?: string;
  showcase_id?: string;
  address?: unknown;
  working_time_today?: unknown;
  working_today?: unknown;
  available_hours?: unknown;
  coordinates?: unknown;
}

/** How a slider behaves. Numbers may come as texts. */
export interface BlockSliderOptions {
  autoplay?: boolean;
  loop?: boolean;
  pager?: boolean;
  pagination?: boolean;
  free_mode?: boolean;
  space_between?: number | string;
  slides_per_view?: number | string;
  /** Hundredths of a slide that show beside the whole ones. */
  slides_offset?: number | string;
  show_slide_name?: boolean;
  show_slider_mode?: 'main' | 'catalog' | 'all';
}

/** A product that the till suggests to add to an order. */
export interface CashboxProduct {
  id: string;
  name: string;
  price: number;
  images_url?: string[];
  product_showcase_id?: string;
  element_code?: string;
}

export interface BlockButton {
  title: string;
  action: string;
  action_param?: string;
  product_showcase_id?: string;
  element_code?: string;
}

export interface BlockContentButton {
  file: string;
  action_code?: string;
  action_params?: string;
  upper_block_product_showcase_id?: string;
  element_code?: string;
}

export interface TextContent {
  text: string;
  action_code?: string;
  action_params?: string;
  upper_block_product_showcase_id?: string;
  element_code?: string;
}

export interface ShtampsOptions {
  logo?: string;
  surprise_logo?: string;
  iconSize?: string;
  promotion_title?: string;
  promotion_description?: string;
  link?: string;
  link_params?: string;
}

export interface CounterValue {
  value: number;
  sale_point_name?: string;
  expire_at?: string;
}

export interface BalanceParams {
  balance_detailed?: boolean;
  balance_generate_code?: boolean;
  balance_card_payment_code?: boolean;
  [brandSetting: string]: unknown;
}

/** One block of the main page. Which fields it has beside the common ones follows from its type. */
export interface MainPageBlock {
  type: string;
  id?: string;
  title?: string;
  style?: BlockStyle;
  element_code?: string;
  image_param?: { width?: number; height?: number };

  params?: BalanceParams;

  image?: string;
  action?: string;
  action_param?: string;
  product_showcase_id?: string;
  button0?: BlockButton;
  button1?: BlockButton;
  button2?: BlockButton;
  button3?: BlockButton;
  button4?: BlockButton;

  slider_options?: BlockSliderOptions;
  slider_content?: MainPageSlide[];
  cashbox_products?: CashboxProduct[];
  is_from_main_recommendation?: boolean;
  is_from_cart?: boolean;

  text_content?: TextContent;

  counter?: { id?: string; max_value?: number };
  counter_value?: CounterValue[];
  subscription?: { id?: string; init_value?: number; constraint_sale_point?: boolean };
  subscription_value?: CounterValue[];
  hide_block_on_main?: boolean;
  shtamps_options?: ShtampsOptions;
  /** The stamps blocks that this one stands for. */
  data?: MainPageBlock[];
  isCommon?: boolean;

  block_content?: BlockContentButton[];
  /** Set when all buttons stand side by side. */
  block_options?: unknown;

  widget_hash?: string;
}

export interface CustomerBalances {
  balance_total?: number;
  /** The same from backends that serve the catalogue too. */
  balanceTotal?: number;
  balance_accumulated?: number;
  balance_action?: number;
  balance_present?: number;
  next_expire?: { balance: number; expire_at: string };
}

export interface TransitionLeftover {
  condition: string;
  leftovers: { leftover: number }[];
}

export interface GroupTransition {
  leftover_data: {
    leftover: { days_till_transition_ability?: number; data: Record<string, TransitionLeftover> };
  };
}

export interface GroupTransitionStep {
  order_from: number;
  order_to: number;
  buyer_group_from_name: string;
  buyer_group_to_name: string;
  /** Thresholds by the name of the condition: decimal numbers, written as text. */
  transition_condition_list: Record<string, { value_from?: string | number | null }[]>;
}

/** What the customer still needs to reach, or to keep, a loyalty group. */
export interface StatusTransitionData {
  transition_up: GroupTransition[];
  transition_down: GroupTransition[];
  transition_keep?: {
    conditions?: Record<string, { condition: string; leftover: number }>;
    error?: unknown;
  };
  client_group_transitions_list: GroupTransitionStep[];
  max_level_achieved?: boolean;
}

/** The answer of `main-page`. */
export interface MainPageResponse extends ApiResponseEnvelope {
  blocks?: MainPageBlock[];
  logo_raw?: string;
  country_code?: string;
  countries?: CountryInfo[];
  name?: string;
  phone?: string;
  group?: string;
  card?: CustomerBalances;
  profile_filled?: boolean;
  fill_profile_message?: string;
  is_agreed_receive_electronic_receipt?: boolean;
  client_group_transition_leftover?: StatusTransitionData;
}

/** The answer as the page shows it. */
export interface MainPageData extends MainPageResponse {
  blocks: MainPageBlock[];
  logo: string | null;
  isLoggedIn: boolean;
}
