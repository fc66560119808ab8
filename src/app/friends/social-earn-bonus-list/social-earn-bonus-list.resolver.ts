import { type ReadBy, flag, list, number, record, text } from '../../core/api/read';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

const task = {
  /** The network's name, as its pictures are called. */
  type: text,
  /** The customer has got his bonuses for it. */
  done: flag,
};
const readGroupTask = record({ ...task, social_id: text });
const readPostTask = record({ ...task, post_id: text });
export type SocialGroupTask = ReadBy<typeof readGroupTask>;
export type SocialPostTask = ReadBy<typeof readPostTask>;

export const readTasks = record({
  bonus_for_group: number,
  bonus_for_post: number,
  max_bonus: number,
  groups: list(readGroupTask),
  posts: list(readPostTask),
});

export class SocialEarnBonusListLoaderTarget extends LoaderHolder {
  bonus_for_group = 0;
  bonus_for_post = 0;
  max_bonus = 0;
  groups: SocialGroupTask[] = [];
  posts: SocialPostTask[] = [];
}

export const SocialEarnBonusListResolver = pageData(
  SocialEarnBonusListLoaderTarget,
  async (api, { isReloading }) => readTasks(await api.socialEarnBonusList(isReloading)),
  (target, tasks) => Object.assign(target, tasks),
);
