import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

/** A task as the backend describes it. */
export interface SocialEarnBonusRecord {
  group_bonus: number;
  post_bonus: number;
  is_type_vk: boolean;
  is_type_od: boolean;
  is_type_fb: boolean;
  is_type_inst: boolean;
  login_url: string;
  /** The organisation's page in the network. */
  group_url: string;
  /** Where the customer publishes the post. */
  wall_post_url: string;
}

export class SocialEarnBonusItemLoaderTarget extends LoaderHolder implements SocialEarnBonusRecord {
  group_bonus = 0;
  post_bonus = 0;
  is_type_vk = false;
  is_type_od = false;
  is_type_fb = false;
  is_type_inst = false;
  login_url = '';
  group_url = '';
  wall_post_url = '';
}

/** What the backend is asked with, for a page's address. */
export const taskRequest = (type: string, id: string) => ({
  social_id: type === 'group' ? id : null,
  post_id: type === 'post' ? id : null,
});

export const SocialEarnBonusItemResolver = pageData(
  SocialEarnBonusItemLoaderTarget,
  (api, { params: { type, id }, isReloading }) =>
    api.socialEarnBonusItem<ApiResponseEnvelope & { social: SocialEarnBonusRecord }>(
      taskRequest(type as string, id as string),
      isReloading,
    ),
  (target, { social }) => Object.assign(target, social),
);
