import { Component, DestroyRef, ElementRef, computed, inject, signal, viewChild } from '@angular/core';
import { takeUntilDestroyed, toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import type { ViewWillEnter, ViewWillLeave } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons/components';
import { searchOutline } from 'ionicons/icons';
import { filter } from 'rxjs';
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
import { GeolocationService } from '../maps/geolocation.service';
import { PositionNoteComponent } from '../maps/position-note.component';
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
    IonIcon,
    PageHeaderComponent,
    PositionNoteComponent,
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
  private readonly navigation = inject(NavigationService);
  private readonly salePointUtils = inject(SalePointUtilsService);
  protected readonly state = inject(SalePointListStateService);
  private readonly yandexMaps = inject(YandexMapsService);

  // Only the navigation that has opened the page knows them, and only now: its address alone says nothing.
  private readonly openedWith = inject(Router).currentNavigation()?.extras.queryParams ?? {};
  protected readonly $isShowMap = signal(!this.openedWith.openList);
  protected readonly $search = signal('');

  private readonly $position = toSignal(inject(GeolocationService).position, { requireSync: true });
  protected readonly $list = computed(() =>
    this.salePointUtils.getNearestFirst(this.$position(), this.state.$list()),
  );
  protected readonly $found = computed(() => this.salePointUtils.search(this.$list(), this.$search()));
  private readonly end = viewChild<ElementRef<HTMLElement>>('end');
  protected readonly $rows = growingList(this.$found, this.end);
  /** What is on screen stays there while it is loaded anew. */
  protected readonly $isWaiting = computed(() => this.state.$loading() && !this.state.$list().length);

  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  protected readonly $isAllowRefresher = isScrolledToTop(this.content);

  constructor() {
    addIcons({ searchOutline });
    const geoposition = inject(GeopositionStateService);
    inject(GeolocationService)
      .position.pipe(filter(Boolean), takeUntilDestroyed())
      .subscribe((position) => geoposition.setGeoPosition(position));
  }

  ionViewWillEnter(): void {
    void this.fetchSalePoints();
    this.yandexMaps.updatePosition();
  }

  /** A sheet tells about a place of this page, and must not stay above the next one. */
  async ionViewWillLeave(): Promise<void> {
    const [top] = this.navigation.getOpenModals().slice(-1);
    if (top?.startsWith('SalePoint')) await this.navigation.closeModal();
  }

  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    await this.fetchSalePoints(true);
    event?.target.hideRefresher();
  }

  protected goToSalePointInfo(salePointInfo: SalePoint): void {
    void this.navigation.openSalePointFullInfoModal({ salePointInfo });
  }

  protected openShortInfo(currentPoint: SalePoint): void {
    if (!this.navigation.isModalOpen()) void this.navigation.openSalePointShortInfoModal({ currentPoint });
  }

  private async fetchSalePoints(isForceCache = false): Promise<void> {
    const { mode = null } = this.openedWith as { mode?: string };
    await this.state
      .fetchSalePoints({ mode, isForceCache, destroyRef: this.destroyRef })
      .catch(() => undefined);
  }
}
