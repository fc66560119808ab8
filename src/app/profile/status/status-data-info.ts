import { type ReadBy, asSent, optional, optionalText, record } from '../../core/api/read';
import { readStatusTransitions } from '../../state/main-page/main-page.records';

/** What the organisation tells about its loyalty statuses, in its own words and pictures where it has any. */
export const readStatusData = record({
  header_text: optionalText,
  chain_image_url: optionalText,
  additional_info_text: optionalText,
  header_custom_css: asSent,
  additional_info_custom_css: asSent,
  client_group_transition_leftover: optional(readStatusTransitions),
});
export type StatusDataInfo = ReadBy<typeof readStatusData>;
