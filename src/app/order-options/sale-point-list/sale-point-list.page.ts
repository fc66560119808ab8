/*
 * Loads the sale points and shows them on a map or in a list that can be searched. The loaded
 * points are sorted by distance from the customer, then narrowed by the search text, then handed
 * out in growing portions; each stage is a signal computed from the one before. What to load and
 * which view to open comes from the navigation, and has to be read before each fetch on entering.
 * A change of the city loads again, and each known position is also passed on to
 * GeopositionStateService.
 */
import { Component, DestroyRef, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { filter, skip } from 'rxjs';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { NavigationService } from '../../core/navigation/navigation.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { growingList } from '../../page/growing-list/growing-list';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { GeopositionStateService } from '../../state/geoposition/geoposition-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { GeolocationService } from '../maps/geolocation.service';
import { SalePointUtilsService } from '../maps/sale-point-utils.service';
import { YandexMapsService } from '../maps/yandex-maps.service';
import { SalePointMapComponent } from '../sale-point-map/sale-point-map.component';
import { SalePointMarks } from '../sale-point-map/sale-point-marks';
import { SalePointListSkeletonComponent } from '../sale-point-row/sale-point-list-skeleton.component';
import { SalePointRowComponent } from '../sale-point-row/sale-point-row.component';
import { SalePointSearchComponent } from '../sale-point-search/sale-point-search.component';
import { BrandMarks } from './brand-marks';
import { SalePointListStateService } from './sale-point-list-state.service';

/** All places of the organisation, nearest first, in a list and on a map. */
@Component({
  selector: 'app-sale-point-list',
  imports: [
    BottomMenuComponent,
    ErrorPageComponent,
    IonContent,
    PageHeaderComponent,
    RefresherComponent,
    SalePointListSkeletonComponent,
    SalePointMapComponent,
    SalePointRowComponent,
    SalePointSearchComponent,
    VarTextPipe,
  ],
  providers: [SalePointListStateService, { provide: SalePointMarks, useClass: BrandMarks }],
  templateUrl: './sale-point-list.page.html',
  styleUrl: './sale-point-list.page.scss',
})
export class SalePointListPage implements ViewWillEnter, ViewWillLeave {
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly salePointUtilsService = inject(SalePointUtilsService);
  protected readonly salePointListStateService = inject(SalePointListStateService);
  private readonly yandexMapsService = inject(YandexMapsService);

  private readonly router = inject(Router);
  /**
   * Goes with each fetch, also after a change of city or a pull to refresh, until a navigation
   * with query parameters sets it anew.
   */
  private mode: string | null = null;
  protected readonly $isShowMap = signal(true);
  protected readonly $search = signal('');

  /**
   * With requireSync the position must emit as soon as it is subscribed to, or toSignal throws.
   * The value may still be empty while the place of the customer is unknown.
   */
  private readonly $position = toSignal(inject(GeolocationService).position, { requireSync: true });
  /**
   * Sorted anew when either the points or the position change, so a position that arrives late
   * reorders the list without another request.
   */
  protected readonly $list = computed(() =>
    this.salePointUtilsService.getNearestFirst(this.$position(), this.salePointListStateService.$list()),
  );
  /**
   * Searches the sorted list, not the raw one from the service.
   */
  protected readonly $found = computed(() => this.salePointUtilsService.search(this.$list(), this.$search()));
  private readonly end = viewChild<ElementRef<HTMLElement>>('end');
  protected readonly $rows = growingList(this.$found, this.end);
  /** What is on screen stays there while it is loaded anew. */
  protected readonly $isWaiting = computed(
    () => this.salePointListStateService.$loading() && !this.salePointListStateService.$list().length,
  );

  /**
   * Read as an ElementRef, because a reference on a component would otherwise give the component's
   * instance instead of its element.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  protected readonly $isAllowRefresher = isScrolledToTop(this.content);

  constructor() {
    // Read here as well as on entering, so that a fetch caused by the city already knows the mode.
    this.readWish();
    // The first value is skipped, as the fetch on entering covers it. Later ones need no forced
    // reload: the city is part of the cache id, so an answer for another city is not taken for
    // this one.
    inject(OrderSalePointStateService)
      .cityId$.pipe(skip(1), takeUntilDestroyed())
      .subscribe(() => void this.fetchSalePoints());
    const geopositionStateService = inject(GeopositionStateService);
    // Empty positions are filtered out, so they do not overwrite a position already stored.
    inject(GeolocationService)
      .position.pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe((position) => geopositionStateService.setGeoPosition(position));
  }

  /**
   * Ionic keeps covered pages alive, so this also runs on a return, when the constructor does not.
   * The wish comes before the fetch, which takes the mode from it; the position is asked for
   * without waiting for the points.
   */
  ionViewWillEnter(): void {
    this.readWish();
    void this.fetchSalePoints();
    this.yandexMapsService.updatePosition();
  }

  /** A sheet tells about a place of this page, and must not stay above the next one. */
  async ionViewWillLeave(): Promise<void> {
    // The last entry is the sheet on top; with nothing open this is undefined. Only names that
    // begin with SalePoint are closed, so an OrderSalePointListModal would stay.
    const [top] = this.navigationService.getOpenModals().slice(-1);
    if (top?.startsWith('SalePoint')) await this.navigationService.closeModal();
  }

  /**
   * Skips the cached answer. As fetchSalePoints swallows a failure, the refresher is hidden after
   * a failed load too. Without an event there is no refresher to hide.
   */
  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    await this.fetchSalePoints(true);
    event?.target.hideRefresher();
  }

  protected goToSalePointInfo(salePointInfo: SalePoint): void {
    void this.navigationService.openSalePointFullInfoModal({ salePointInfo });
  }

  /**
   * A tap on a mark while any modal is open does nothing, so cards do not pile up.
   */
  protected openShortInfo(currentPoint: SalePoint): void {
    if (!this.navigationService.isModalOpen())
      void this.navigationService.openSalePointShortInfoModal({ currentPoint });
  }

  /**
   * Only the navigation itself tells what it wants; the page's address alone says nothing, nor does the way back. A page
   * that others have covered may be asked for anew, for something else.
   */
  private readWish(): void {
    // The current navigation exists only while it is under way; after that the last successful one
    // is asked.
    const { extras } = this.router.currentNavigation() ?? this.router.lastSuccessfulNavigation() ?? {};
    // Leaves mode and view as they were.
    if (!extras?.queryParams) return;
    // A mode that is not given becomes null, so an earlier "presents" does not linger. For
    // example, { openList: true } shows the list and asks for all places.
    const { openList, mode = null } = extras.queryParams as { openList?: boolean; mode?: string };
    this.$isShowMap.set(!openList);
    this.mode = mode;
  }

  private async fetchSalePoints(isForceCache = false): Promise<void> {
    const request = { mode: this.mode, isForceCache, destroyRef: this.destroyRef };
    // The customer has been told why, and the page offers another try.
    await this.salePointListStateService.fetchSalePoints(request).catch(() => undefined);
  }
}
