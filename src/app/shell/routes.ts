import { Routes } from '@angular/router';
import { ShopPrepareCartGuard } from '../cart/brands/shop-prepare-cart.guard';
import { MainPageComponent } from './main-page/main-page.component';
import { OfflinePageComponent } from './special-pages/offline-page.component';

const placeholder = () => import('./placeholder/placeholder.page').then((m) => m.PlaceholderPage);

/**
 * Every page of the app, and so every path that a link may name. The main page shows first and the offline
 * page must open without a network: these two come with the app, all others right after the first screen.
 */
export const AppRoutes: Routes = [
  { path: '', redirectTo: 'main', pathMatch: 'full' },
  { path: 'offline', component: OfflinePageComponent },
  { path: 'main', component: MainPageComponent },
  { path: 'content/list/:id', title: 'ContentListPage', loadComponent: placeholder },
  { path: 'content/show/:id', title: 'ContentShowPage', loadComponent: placeholder },
  { path: 'profile/view', title: 'ProfileViewPage', loadComponent: placeholder },
  { path: 'purchase/list', title: 'PurchaseListPage', loadComponent: placeholder },
  { path: 'invite_friend/code', title: 'InviteFriendPage', loadComponent: placeholder },
  { path: 'sale_point/list', title: 'SalePointListPage', loadComponent: placeholder },
  { path: 'recipes/list', title: 'RecipesListPage', loadComponent: placeholder },
  { path: 'sale_point/show/:id/:mode', title: 'SalePointShowPage', loadComponent: placeholder },
  {
    path: 'shop/category-list',
    title: 'ShopCategoryListPage',
    canActivate: [ShopPrepareCartGuard],
    loadComponent: placeholder,
  },
  {
    path: 'shop/product-list/:categoryId',
    title: 'ShopProductListPage',
    canActivate: [ShopPrepareCartGuard],
    loadComponent: placeholder,
  },
  { path: 'shop/cart', title: 'ShopCartPage', loadComponent: placeholder },
  { path: 'shop/order', title: 'ShopOrderPage', loadComponent: placeholder },
  { path: 'present_bonus', title: 'PresentBonusPage', loadComponent: placeholder },
  { path: 'promocode', title: 'PromocodePage', loadComponent: placeholder },
  { path: 'feedback/list', title: 'FeedbackListPage', loadComponent: placeholder },
  { path: 'social/list', title: 'SocialListPage', loadComponent: placeholder },
  { path: 'social/earn_bonus_list', title: 'SocialEarnBonusListPage', loadComponent: placeholder },
  { path: 'social/earn_bonus_item/:type/:id', title: 'SocialEarnBonusItemPage', loadComponent: placeholder },
  { path: 'brands/list', title: 'BrandsListPage', loadComponent: placeholder },
  {
    path: 'redirect_update_page',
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
