/*
 * Shows the subcategories and products of one category and loads them through a state service. One
 * effect starts the loading when the page is created, after it has been left, and when the
 * occasion kept by the base class changes. Pulling to refresh takes a separate way to the same
 * fetch, with the cache flag set. Settings and the organisation decide whether the page has an
 * order button and whether it uses the short list.
 */
import { Component, DestroyRef, computed, effect, inject, input, signal, untracked } from '@angular/core';
import type { ViewDidLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { MarketingGoal } from '../../core/codes/marketing';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { PlainTextPipe } from '../../core/texts/plain-text.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { RegisteredDeskButtonsComponent } from '../../order-options/table/registered-desk-buttons.component';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { ChosenTimeService } from '../chosen-time.service';
import { MenuPageBase } from '../menu-page.base';
import { MenuSearchComponent } from '../menu-search/menu-search.component';
import { OrderParamsButtonComponent } from '../order-params-button/order-params-button.component';
import { ProductGridComponent } from '../product-grid/product-grid.component';
import { ProductListStateService } from '../product-list-state.service';
import { ShopCartButtonComponent } from '../shop-cart-button/shop-cart-button.component';
import { ShopCategoryComponent } from '../shop-category/shop-category.component';
import { ProductSkeletonComponent } from '../skeletons/product-skeleton.component';
import { QuennivarDeskProductListComponent } from './quennivar-desk-product-list.component';

/** One category of the menu, with what stands in it. */
@Component({
  selector: 'app-shop-product-list',
  imports: [
    BottomMenuComponent,
    ErrorPageComponent,
    IonContent,
    MenuSearchComponent,
    OrderParamsButtonComponent,
    PageHeaderComponent,
    PlainTextPipe,
    ProductGridComponent,
    ProductSkeletonComponent,
    QuennivarDeskProductListComponent,
    RefresherComponent,
    RegisteredDeskButtonsComponent,
    ShopCartButtonComponent,
    ShopCategoryComponent,
    VarTextPipe,
  ],
  providers: [ProductListStateService],
  templateUrl: './shop-product-list.page.html',
  // A brand's own styles know the category by it. Its content stands among the blocks of the page.
  styles: '.category { display: contents }',
})
export class ShopProductListPage extends MenuPageBase implements ViewDidLeave {
  readonly categoryId = input.required<string>();

  protected readonly navigationService = inject(NavigationService);
  /**
   * Provided by this component, so each page instance has its own lists and two open categories
   * don't overwrite each other.
   */
  protected readonly productListStateService = inject(ProductListStateService);
  protected readonly chosenTimeService = inject(ChosenTimeService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly marketingEventsService = inject(MarketingEventsService);

  /** Subcategories are drawn as the catalogue's first page draws its categories, or as a plain list. */
  protected readonly customerType = this.appSettingsStateService.categoriesTypeRetail ? 'retail' : 'list';
  /**
   * Needs both lists to be empty: a category that holds nothing but subcategories is not an empty
   * one.
   */
  protected readonly $isEmpty = computed(
    () =>
      !this.productListStateService.$categoryList().length &&
      !this.productListStateService.$productList().length,
  );
  /**
   * A plain value read once, not a signal. `$hasOrderButton` is recalculated only through
   * `$hasCartButton`.
   */
  private readonly isQuennivar = inject(OrgService).isQuennivar;
  /** One brand's guests order at their table from here. */
  protected readonly $hasOrderButton = computed(() => this.isQuennivar && !this.$hasCartButton());
  /** They order a round with one tap for each drink. */
  protected readonly $isShortList = computed(
    () => this.$hasOrderButton() && !this.appSettingsStateService.categoriesTypeSlider,
  );
  /** Each visit asks again, in case the kitchen has run out of something. */
  private readonly $visits = signal(0);

  constructor() {
    super();
    // Before the page is drawn: what is known already shows at once.
    effect(() => {
      // This read and the next only subscribe the effect, their values aren't used. Without them,
      // leaving the page or a new occasion would load nothing.
      this.$visits();
      this.$occasion();
      // Signals read while the fetch starts, `categoryId` among them, must not become triggers of
      // the effect. Otherwise a fetch that writes a signal it has also read could start itself
      // again.
      untracked(() => void this.initFetchProducts());
    });
  }

  /**
   * Ionic can keep a page alive after it is left, so the constructor doesn't run for each visit.
   * Only the change of the count matters: it makes the effect run again when Angular next checks
   * this page.
   */
  ionViewDidLeave(): void {
    this.$visits.update((count) => count + 1);
  }

  /**
   * The refresher stays until the fetch has answered, and it is hidden for `false` as well as for
   * `true`. No marketing goal is sent from here, since a refresh isn't another visit.
   */
  protected async doRefresh({ target }: { target: RefresherComponent }): Promise<void> {
    await this.fetchProducts(true);
    target.hideRefresher();
  }

  protected async initFetchProducts(): Promise<void> {
    // A fetch that answers `false` is not reported as a visit.
    if (!(await this.fetchProducts())) return;
    // Read after the await, when the fetch has had its chance to set the category. If there is
    // none, the goal goes out with empty strings.
    const { id = '', name = '' } = this.productListStateService.$category() ?? {};
    this.marketingEventsService
      .getEvents()
      .goal(MarketingGoal.VisitCatalogPage, { item_id: id, item_name: name });
  }

  /**
   * The effect leaves the flag at false; only the refresher passes true.
   */
  private fetchProducts(isForceCache = false): Promise<boolean> {
    return this.productListStateService.fetchProductList({
      isForceCache,
      categoryId: this.categoryId(),
      destroyRef: this.destroyRef,
    });
  }
}
