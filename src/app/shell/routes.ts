/*
 * Ties each address of the app to the page that shows it. The router first asks the guards of a
 * route, then runs its resolvers, and shows the page with their result in the route's data. All
 * pages but the main one come through the loaders in subjects, several pages sharing one loader,
 * while guards and resolvers are imported directly and so are at hand before a page's own code.
 * The spec beside it compares these paths with the analytics names, so a new or renamed path may
 * need a change there too.
 */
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
import { subjects } from './subjects';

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
    // The loader brings in a whole subject, and the page is picked from it by its exported name.
    // Pages of the same subject share that one loader.
    loadComponent: () => subjects.content().then((m) => m.ContentListPage),
  },
  {
    path: 'content/show/:id',
    data: { menuAction: null },
    // Null says outright that the page belongs to no entry of the menu. Other routes leave
    // menuAction out altogether.
    loadComponent: () => subjects.content().then((m) => m.ContentShowPage),
  },
  {
    path: 'profile/view',
    data: { menuAction: MenuAction.PROFILE },
    canActivate: [customerOnly],
    // The guard stands on the route, so it also covers a link that names this address directly,
    // not just the way through a menu.
    loadComponent: () => subjects.profile().then((m) => m.ProfileViewPage),
  },
  {
    path: 'purchase/list',
    data: { menuAction: MenuAction.PURCHASE_HISTORY },
    canActivate: [customerOnly],
    loadComponent: () => subjects.history().then((m) => m.PurchaseListPage),
  },
  {
    path: 'invite_friend/code',
    canActivate: [customerOnly],
    loadComponent: () => subjects.friends().then((m) => m.InviteFriendPage),
  },
  {
    path: 'sale_point/list',
    data: { menuAction: MenuAction.SALE_POINT_LIST },
    loadComponent: () => subjects.orderOptions().then((m) => m.SalePointListPage),
  },
  {
    path: 'recipes/list',
    canActivate: [customerOnly],
    resolve: { data: RecipesListResolver },
    // The router waits for the resolver before it shows the page, and hands over the result under
    // the key 'data'. A customer whom the guard turns away causes no such request, as guards come
    // first.
    loadComponent: () => subjects.content().then((m) => m.RecipesListPage),
  },
  {
    path: 'sale_point/show/:id/:mode',
    data: { menuAction: MenuAction.SALE_POINT_LIST },
    // Both parameters are part of the path: an address without the mode does not match this route.
    loadComponent: () => subjects.orderOptions().then((m) => m.SalePointShowPage),
  },
  {
    path: 'shop/category-list',
    data: { menuAction: MenuAction.SHOP },
    canActivate: [ShopPrepareCartGuard],
    // The same guard stands on the product list, since a link can lead there without passing
    // through the categories.
    loadComponent: () => subjects.catalogue().then((m) => m.ShopCategoryListPage),
  },
  {
    path: 'shop/product-list/:categoryId',
    data: { menuAction: MenuAction.SHOP },
    canActivate: [ShopPrepareCartGuard],
    loadComponent: () => subjects.catalogue().then((m) => m.ShopProductListPage),
  },
  {
    path: 'shop/cart',
    // Unlike the two catalogue pages, the cart and the order page have neither the cart guard nor
    // an entry of the menu.
    loadComponent: () => subjects.cart().then((m) => m.ShopCartPage),
  },
  {
    path: 'shop/order',
    loadComponent: () => subjects.cart().then((m) => m.ShopOrderPage),
  },
  {
    path: 'present_bonus',
    canActivate: [customerOnly],
    loadComponent: () => subjects.friends().then((m) => m.PresentBonusPage),
  },
  {
    path: 'promocode',
    canActivate: [customerOnly],
    loadComponent: () => subjects.friends().then((m) => m.PromocodePage),
  },
  {
    path: 'feedback/list',
    data: { menuAction: MenuAction.FEEDBACK },
    canActivate: [customerOnly],
    resolve: { data: FeedbackListResolver },
    loadComponent: () => subjects.content().then((m) => m.FeedbackListPage),
  },
  {
    path: 'social/list',
    data: { menuAction: MenuAction.SOCIAL_LIST },
    // Open without customerOnly, unlike the other pages that come from the friends subject.
    loadComponent: () => subjects.friends().then((m) => m.SocialListPage),
  },
  {
    path: 'social/earn_bonus_list',
    data: { menuAction: MenuAction.SOCIAL_EARN_BONUS },
    canActivate: [customerOnly],
    resolve: { data: SocialEarnBonusListResolver },
    loadComponent: () => subjects.friends().then((m) => m.SocialEarnBonusListPage),
  },
  {
    path: 'social/earn_bonus_item/:type/:id',
    data: { menuAction: MenuAction.SOCIAL_EARN_BONUS },
    canActivate: [customerOnly],
    resolve: { data: SocialEarnBonusItemResolver },
    // Has the same menu entry as the list of these items, so the entry stays the same from the
    // list to a single item. The resolver belongs to this route and is not the one of the list.
    loadComponent: () => subjects.friends().then((m) => m.SocialEarnBonusItemPage),
  },
  {
    path: 'brands/list',
    data: { menuAction: 'brands' },
    // The entry is a plain text here, not a member of MenuAction, so a search for the members does
    // not find it. The page comes with the cart's subject.
    loadComponent: () => subjects.cart().then((m) => m.BrandsListPage),
  },
  {
    path: 'redirect_update_page',
    canActivate: [updateRequiredGuard],
    // This guard decides whether the page may be opened at all, even by its address.
    loadComponent: () => subjects.shell().then((m) => m.RedirectUpdatePageComponent),
  },
  {
    path: 'set_country_page',
    loadComponent: () => subjects.shell().then((m) => m.SetCountryPageComponent),
  },
  // Links from the time when each start on Android passed through a page of its own.
  { path: 'stub', redirectTo: 'main' },
];
