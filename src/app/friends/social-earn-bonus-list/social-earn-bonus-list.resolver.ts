import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

interface SocialTask {
  /** The network's name, as its pictures are called. */
  type: string;
  /** The customer has got his bonuses for it. */
  done: boolean;
}

export interface SocialGroupTask extends SocialTask {
  social_id: string;
}

export interface SocialPostTask extends SocialTask {
  post_id: string;
}

export class SocialEarnBonusListLoaderTarget extends LoaderHolder {
  bonus_for_group = 0;
  bonus_for_post = 0;
  max_bonus = 0;
  groups: SocialGroupTask[] = [];
  posts: SocialPostTask[] = [];
}

export type SocialEarnBonusListResponse = ApiResponseEnvelope &
  Pick<
    SocialEarnBonusListLoaderTarget,
    'bonus_for_group' | 'bonus_for_post' | 'max_bonus' | 'groups' | 'posts'
  >;

export const SocialEarnBonusListResolver = pageData(
  SocialEarnBonusListLoaderTarget,
  (api, { isReloading }) => api.socialEarnBonusList<SocialEarnBonusListResponse>(isReloading),
  (target, { bonus_for_group, bonus_for_post, max_bonus, groups, posts }) =>
    Object.assign(target, {
      bonus_for_group,
      bonus_for_post,
      max_bonus,
      // Missing where a brand has tasks of one kind only.
      groups: groups ?? [],
      posts: posts ?? [],
    }),
);
