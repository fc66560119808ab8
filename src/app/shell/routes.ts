import { Routes } from '@angular/router';
import { ShopPrepareCartGuard } from '../cart/brands/shop-prepare-cart.guard';
import { FeedbackListResolver } from '../content/feedback/feedback-list.resolver';
import { RecipesListResolver } from '../content/recipes-list/recipes-list.resolver';
import { SocialEarnBonusItemResolver } from '../friends/social-earn-bonus-item/social-earn-bonus-item.resolver';
import { SocialEarnBonusListResolver } from '../friends/social-earn-bonus-list/social-earn-bonus-list.resolver';
import { customerOnly } from '../page/loaders/customer-only.guard';
import { MenuAction } from '../page/navigation-action/menu-action';
import { MainPageComponent } from './main-page/main-page.component';
import { updateRequiredGuard } from './special-pages/update-required.guard';

/**
 * Every page of the app, and so every path that a link may name. The main page comes with the app, all others right
 * after the first screen.
 * `menuAction` names the entry of the bottom menu that a page belongs to.
 */
export const AppRoutes: Routes = [
  { path: '', redirectTo: 'main', pathMatch: 'full' },
  { path: 'main', data: { menuAction: MenuAction.HOME }, component: MainPageComponent },
  {
    path: 'content/list/:id',
    data: { menuAction: MenuAction.CONTENT_CATEGORY },
    loadComponent: () => import('../content/content-list/content-list.page').then((m) => m.ContentListPage),
  },
  {
    path: 'content/show/:id',
    data: { menuAction: null },
    loadComponent: () => import('../content/content-show/content-show.page').then((m) => m.ContentShowPage),
  },
  {
    path: 'profile/view',
    data: { menuAction: MenuAction.PROFILE },
    canActivate: [customerOnly],
    loadComponent: () => import('../profile/profile-view/profile-view.page').then((m) => m.ProfileViewPage),
  },
  {
    path: 'purchase/list',
    data: { menuAction: MenuAction.PURCHASE_HISTORY },
    canActivate: [customerOnly],
    loadComponent: () =>
      import('../history/purchase-list/purchase-list.page').then((m) => m.PurchaseListPage),
  },
  {
    path: 'invite_friend/code',
    canActivate: [customerOnly],
    loadComponent: () =>
      import('../friends/invite-friend/invite-friend.page').then((m) => m.InviteFriendPage),
  },
  {
    path: 'sale_point/list',
    data: { menuAction: MenuAction.SALE_POINT_LIST },
    loadComponent: () =>
      import('../order-options/sale-point-list/sale-point-list.page').then((m) => m.SalePointListPage),
  },
  {
    path: 'recipes/list',
    canActivate: [customerOnly],
    resolve: { data: RecipesListResolver },
    loadComponent: () => import('../content/recipes-list/recipes-list.page').then((m) => m.RecipesListPage),
  },
  {
    path: 'sale_point/show/:id/:mode',
    data: { menuAction: MenuAction.SALE_POINT_LIST },
    loadComponent: () =>
      import('../order-options/sale-point-show/sale-point-show.page').then((m) => m.SalePointShowPage),
  },
  {
    path: 'shop/category-list',
    data: { menuAction: MenuAction.SHOP },
    canActivate: [ShopPrepareCartGuard],
    loadComponent: () =>
      import('../catalogue/shop-category-list/shop-category-list.page').then((m) => m.ShopCategoryListPage),
  },
  {
    path: 'shop/product-list/:categoryId',
    data: { menuAction: MenuAction.SHOP },
    canActivate: [ShopPrepareCartGuard],
    loadComponent: () =>
      import('../catalogue/shop-product-list/shop-product-list.page').then((m) => m.ShopProductListPage),
  },
  {
    path: 'shop/cart',
    loadComponent: () => import('../cart/shop-cart/shop-cart.page').then((m) => m.ShopCartPage),
  },
  {
    path: 'shop/order',
    loadComponent: () => import('../cart/shop-order/shop-order.page').then((m) => m.ShopOrderPage),
  },
  {
    path: 'present_bonus',
    canActivate: [customerOnly],
    loadComponent: () =>
      import('../friends/present-bonus/present-bonus.page').then((m) => m.PresentBonusPage),
  },
  {
    path: 'promocode',
    canActivate: [customerOnly],
    loadComponent: () => import('../friends/promocode/promocode.page').then((m) => m.PromocodePage),
  },
  {
    path: 'feedback/list',
    data: { menuAction: MenuAction.FEEDBACK },
    canActivate: [customerOnly],
    resolve: { data: FeedbackListResolver },
    loadComponent: () => import('../content/feedback/feedback-list.page').then((m) => m.FeedbackListPage),
  },
  {
    path: 'social/list',
    data: { menuAction: MenuAction.SOCIAL_LIST },
    loadComponent: () => import('../friends/social-list/social-list.page').then((m) => m.SocialListPage),
  },
  {
    path: 'social/earn_bonus_list',
    data: { menuAction: MenuAction.SOCIAL_EARN_BONUS },
    canActivate: [customerOnly],
    resolve: { data: SocialEarnBonusListResolver },
    loadComponent: () =>
      import('../friends/social-earn-bonus-list/social-earn-bonus-list.page').then(
        (m) => m.SocialEarnBonusListPage,
      ),
  },
  {
    path: 'social/earn_bonus_item/:type/:id',
    data: { menuAction: MenuAction.SOCIAL_EARN_BONUS },
    canActivate: [customerOnly],
    resolve: { data: SocialEarnBonusItemResolver },
    loadComponent: () =>
      import('../friends/social-earn-bonus-item/social-earn-bonus-item.page').then(
        (m) => m.SocialEarnBonusItemPage,
      ),
  },
  {
    path: 'brands/list',
    data: { menuAction: 'brands' },
    loadComponent: () => import('../cart/brands/brands-list.page').then((m) => m.BrandsListPage),
  },
  {
    path: 'redirect_update_page',
    canActivate: [updateRequiredGuard],
    loadComponent: () =>
      import('./special-pages/redirect-update-page.component').then((m) => m.RedirectUpdatePageComponent),
  },
  {
    path: 'set_country_page',
    loadComponent: () =>
      import('./special-pages/set-country-page.component').then((m) => m.SetCountryPageComponent),
  },
  {
    path: 'stub',
    loadComponent: () =>
      import('./special-pages/default-stub-page.component').then((m) => m.DefaultStubPageComponent),
  },
];
