import type { StatusTransitionData } from '../../state/main-page/main-page.records';

/** What the organisation tells about its loyalty statuses, in its own words and pictures where it has any. */
export interface StatusDataInfo {
  header_text?: string | null;
  chain_image_url?: string | null;
  additional_info_text?: string | null;
  header_custom_css?: unknown;
  additional_info_custom_css?: unknown;
  client_group_transition_leftover?: StatusTransitionData;
}
