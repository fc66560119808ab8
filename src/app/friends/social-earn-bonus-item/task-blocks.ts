import type { SocialEarnBonusRecord } from './social-earn-bonus-item.resolver';

/** What the buttons of the steps do; the page has a method for each. */
export type TaskOperation =
  | 'authVk'
  | 'openGroupVk'
  | 'checkGroupJoinVk'
  | 'postVk'
  | 'authOd'
  | 'openGroupOd'
  | 'checkGroupJoinOd'
  | 'postOd'
  | 'checkOdPost'
  | 'openGroupFb'
  | 'postFb';

interface TaskStep {
  /** Keys of the texts, without their common beginning. */
  text: string;
  /** Shown between `text` and `more`. */
  picture?: string;
  more?: string;
  button?: string;
  operation?: TaskOperation;
  /** When the button can be pressed: before the login, after it, or always. */
  isLiveWhen?: 'guest' | 'member' | 'always';
}

export interface TaskBlock {
  type: 'group' | 'post';
  network: 'is_type_vk' | 'is_type_od' | 'is_type_fb' | 'is_type_inst';
  bonus: keyof Pick<SocialEarnBonusRecord, 'group_bonus' | 'post_bonus'>;
  label: string;
  steps: readonly TaskStep[];
}

const login = (operation: TaskOperation): TaskStep => ({
  text: 'loginToProfileTitle',
  button: 'loginLabel',
  operation,
  isLiveWhen: 'guest',
});

const joinGroup = (
  network: string,
  auth: TaskOperation,
  open: TaskOperation,
  check: TaskOperation,
): TaskStep[] => [
  login(auth),
  { text: 'openOurPageTitle', button: 'openOurPageLabel', operation: open, isLiveWhen: 'member' },
  { text: 'joinGroupTitle' },
  { text: `${network}.groupOffer`, button: 'getBonusLabel', operation: check, isLiveWhen: 'member' },
];

/** How bonuses are earned in each network. */
export const taskBlocks: readonly TaskBlock[] = [
  {
    type: 'post',
    network: 'is_type_vk',
    bonus: 'post_bonus',
    label: 'bonusesPerPostLabel',
    steps: [
      login('authVk'),
      { text: 'vk.postOffer', button: 'makePostLabel', operation: 'postVk', isLiveWhen: 'member' },
    ],
  },
  {
    type: 'post',
    network: 'is_type_od',
    bonus: 'post_bonus',
    label: 'bonusesPerPostLabel',
    steps: [
      login('authOd'),
      { text: 'ok.postOfferTitle', button: 'makePostLabel', operation: 'postOd', isLiveWhen: 'member' },
      {
        text: 'ok.postOfferDescription',
        button: 'getBonusLabel',
        operation: 'checkOdPost',
        isLiveWhen: 'member',
      },
    ],
  },
  {
    type: 'post',
    network: 'is_type_fb',
    bonus: 'post_bonus',
    label: 'bonusesPerPostLabel',
    steps: [{ text: 'fb.postOffer', button: 'makePostLabel', operation: 'postFb', isLiveWhen: 'always' }],
  },
  {
    type: 'post',
    network: 'is_type_inst',
    bonus: 'post_bonus',
    label: 'bonusesPerPhotoLabel',
    steps: [],
  },
  {
    type: 'group',
    network: 'is_type_vk',
    bonus: 'group_bonus',
    label: 'bonusesPerJoinGroupLabel',
    steps: joinGroup('vk', 'authVk', 'openGroupVk', 'checkGroupJoinVk'),
  },
  {
    type: 'group',
    network: 'is_type_od',
    bonus: 'group_bonus',
    label: 'bonusesPerJoinGroupLabel',
    steps: joinGroup('ok', 'authOd', 'openGroupOd', 'checkGroupJoinOd'),
  },
  {
    type: 'group',
    network: 'is_type_fb',
    bonus: 'group_bonus',
    label: 'bonusesPerLikeOurPageLabel',
    steps: [
      {
        text: 'openOurPageTitle',
        button: 'openOurPageLabel',
        operation: 'openGroupFb',
        isLiveWhen: 'always',
      },
      {
        text: 'likeOurPageTitle',
        picture: 'img/social-earn-bonus/fb_like.png',
        more: 'fb.groupOffer',
      },
    ],
  },
];
