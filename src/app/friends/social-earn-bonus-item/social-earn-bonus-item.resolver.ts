import { type ReadBy, flag, number, record, text } from '../../core/api/read';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

/** A task as the backend describes it. */
const readTask = record({
  group_bonus: number,
  post_bonus: number,
  is_type_vk: flag,
  is_type_od: flag,
  is_type_fb: flag,
  is_type_inst: flag,
  login_url: text,
  /** The organisation's page in the network. */
  group_url: text,
  /** Where the customer publishes the post. */
  wall_post_url: text,
});
export type SocialEarnBonusRecord = ReadBy<typeof readTask>;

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
const taskRequest = (type: string, id: string) => ({
  social_id: type === 'group' ? id : null,
  post_id: type === 'post' ? id : null,
});

export const SocialEarnBonusItemResolver = pageData(
  SocialEarnBonusItemLoaderTarget,
  async (api, { params: { type, id }, isReloading }) =>
    record({ social: readTask })(
      await api.socialEarnBonusItem(taskRequest(type as string, id as string), isReloading),
    ),
  (target, { social }) => Object.assign(target, social),
);
