export { InviteFriendPage } from './invite-friend/invite-friend.page';
export { PresentBonusPage } from './present-bonus/present-bonus.page';
export { PromocodePage } from './promocode/promocode.page';
export { SocialEarnBonusItemPage } from './social-earn-bonus-item/social-earn-bonus-item.page';
export { SocialEarnBonusListPage } from './social-earn-bonus-list/social-earn-bonus-list.page';
export { SocialListPage } from './social-list/social-list.page';
