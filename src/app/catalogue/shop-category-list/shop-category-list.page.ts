/*
 * Loads the menu's categories and shows them as a list or a slider, and loads them again when the
 * order's occasion changes or the customer pulls to refresh. CategoryListStateService, which
 * belongs to this page, keeps the answer, and the slider then loads its products from it. Besides,
 * the page moves the order to the venue of the guests' table, and the first page also keeps the
 * main page data fresh.
 */
import {
  Component,
  DestroyRef,
  afterNextRender,
  computed,
  effect,
  inject,
  untracked,
  viewChild,
} from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { MarketingGoal } from '../../core/codes/marketing';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { numberText } from '../../core/texts/numbers';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { RegisteredDeskButtonsComponent } from '../../order-options/table/registered-desk-buttons.component';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
import { BackButtonComponent } from '../../page/page-header/back-button.component';
import { MenuButtonComponent } from '../../page/page-header/menu-button.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { CategoryListStateService } from '../category-list-state.service';
import { CategorySliderComponent } from '../category-slider/category-slider.component';
import { MenuPageBase } from '../menu-page.base';
import { MenuSearchComponent } from '../menu-search/menu-search.component';
import { OrderParamsButtonComponent } from '../order-params-button/order-params-button.component';
import { ShopCartButtonComponent } from '../shop-cart-button/shop-cart-button.component';
import { ShopCategoryComponent } from '../shop-category/shop-category.component';
import { CatalogSkeletonComponent } from '../skeletons/catalog-skeleton.component';

/** The way into the menu: its categories, or all that a restaurant cooks in one list. */
@Component({
  selector: 'app-shop-category-list',
  imports: [
    BackButtonComponent,
    BottomMenuComponent,
    CatalogSkeletonComponent,
    CategorySliderComponent,
    ErrorPageComponent,
    IonContent,
    MenuButtonComponent,
    MenuSearchComponent,
    OrderParamsButtonComponent,
    PageHeaderComponent,
    RefresherComponent,
    RegisteredDeskButtonsComponent,
    ShopCartButtonComponent,
    ShopCategoryComponent,
    VarTextPipe,
  ],
  providers: [CategoryListStateService],
  templateUrl: './shop-category-list.page.html',
  styles: `
    .balance {
      display: flex;
      align-items: center;
      gap: var(--space-4);
      padding-inline-end: var(--space-12);
      font-size: min(var(--text-s), 5vw);
    }
  `,
})
export class ShopCategoryListPage extends MenuPageBase {
  protected readonly categoryListStateService = inject(CategoryListStateService);
  protected readonly numberText = numberText;
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly isRestaurant = this.appSettingsStateService.categoriesTypeSlider;
  /**
   * Has to be read while the page is being created: the router forgets the current navigation when
   * it has ended.
   */
  protected readonly scrollToCategoryId = getWantedCategory(inject(Router));
  protected readonly $title = computed(() =>
    this.variablesStateService.getVariable('shop.category-list.header.title', 'Меню'),
  );
  /**
   * Undefined until the template has drawn a slider.
   */
  private readonly $slider = viewChild(CategorySliderComponent);
  /** The venue of the guests' table, if the order doesn't go there yet. */
  private readonly $missingVenue = computed(() => {
    // Compared by id. As soon as the order's sale point is this venue the result is null, and the
    // effect below has nothing to do.
    const venue = this.orderStateService.getPhysicalSalePoint();
    return venue && venue.id !== this.orderSalePointStateService.orderSalePoint?.id ? venue : null;
  });

  constructor() {
    super();
    // Also makes the first load, as an effect runs once at the start.
    effect(() => {
      this.$occasion();
      // `fetchCatalog` reads `$slider` before its first pause. If that were tracked, the slider's
      // appearance would load the whole catalog again.
      untracked(() => void this.fetchCatalog());
    });
    effect(() => {
      const venue = this.$missingVenue();
      // Only `$missingVenue` may start this again, not the signals that `setSalePoint` happens to
      // read.
      if (venue) untracked(() => void this.chooseAddressService.setSalePoint(venue));
    });
    // `takeUntilDestroyed` without an argument works only in an injection context, so the
    // subscription is made in the constructor. It ends with the page.
    if (this.isFirstPage) {
      inject(MainPageUpdateStateService)
        .balanceMayHaveChanged$.pipe(takeUntilDestroyed())
        .subscribe(() => void this.categoryListStateService.fetchMainPageData(this.destroyRef));
    }
    // A sheet that has led here must not stay above the page.
    void inject(NavigationService).closeModal(ACTION_STARTED);
    // The events are taken now, but the goal is reported only once the page has been rendered.
    const marketingEvents = inject(MarketingEventsService).getEvents();
    afterNextRender(() => marketingEvents.goal(MarketingGoal.VisitCatalogPage));
  }

  /**
   * The refresher stays until the categories and, where there is one, the slider have been loaded.
   * It's hidden as well when `fetchCatalog` gives up early.
   */
  protected async doRefresh({ target }: { target: RefresherComponent }): Promise<void> {
    await this.fetchCatalog(true);
    target.hideRefresher();
  }

  /**
   * Loads the categories first and the slider's content after them, as the slider is given the
   * list that has just come. `isForceCache` is passed on to both.
   */
  protected async fetchCatalog(isForceCache = false): Promise<void> {
    // Read before the answer: a slider that only appears with it loads by itself.
    const slider = this.$slider();
    // Without a successful answer the slider keeps what it shows.
    if (!(await this.categoryListStateService.fetchCatalog(isForceCache, this.destroyRef))) return;
    await slider?.load(this.categoryListStateService.$categoryList() ?? [], isForceCache);
  }
}

/** Read from the navigation, not from the page's address, where `false` would be a text, and so true. */
function getWantedCategory(router: Router): string | null {
  // With no navigation under way, or one without parameters, both are undefined and the result is
  // null.
  const { isScrollToCategory, categoryId } = router.currentNavigation()?.extras.queryParams ?? {};
  // With `isScrollToCategory` true and a `categoryId` of `12` the page scrolls to `12`; with false
  // the id is ignored.
  return isScrollToCategory ? (categoryId as string) : null;
}
