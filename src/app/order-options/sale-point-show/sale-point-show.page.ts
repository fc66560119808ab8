/*
 * Loads the sale point whose id stands in the address whenever Ionic brings the page into view,
 * and shows it as information or on a map. The answer lands in a state service that the page
 * provides for itself, and computed signals derive from it whether the customer still waits and
 * whether a map makes sense. onMapReady keeps the map and puts the café on it, while an effect
 * adds the customer's own position once both the map and a position are known.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  OnInit,
  computed,
  effect,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { CustomContentService } from '../../content/custom-content/custom-content.service';
import type { GeoPoint, SalePoint } from '../../core/api/records/sale-point';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { cleanWords } from '../../core/texts/clean-words';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { WordsPipe } from '../../core/texts/words.pipe';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { GeolocationService } from '../maps/geolocation.service';
import { type YandexMap, coordinatesOf, hasPlace } from '../maps/maps-script';
import { MapsScriptService } from '../maps/maps-script.service';
import { NoMapNoteComponent } from '../maps/no-map-note.component';
import { SalePointUtilsService } from '../maps/sale-point-utils.service';
import { YandexMapComponent } from '../maps/yandex-map.component';
import { YandexMapsService } from '../maps/yandex-maps.service';
import { SalePointSkeletonComponent } from './sale-point-skeleton.component';
import { SalePointStateService } from './sale-point-state.service';

/** One sale point, which links into the app lead to: what it is like, and where. */
@Component({
  selector: 'app-sale-point-show',
  imports: [
    BottomMenuComponent,
    ErrorPageComponent,
    IonContent,
    NoMapNoteComponent,
    PageHeaderComponent,
    RefresherComponent,
    SafeHtmlPipe,
    SalePointSkeletonComponent,
    VarTextPipe,
    WordsPipe,
    YandexMapComponent,
  ],
  providers: [SalePointStateService],
  templateUrl: './sale-point-show.page.html',
  styleUrl: './sale-point-show.page.scss',
})
export class SalePointShowPage implements OnInit, ViewWillEnter {
  // Both stand in the page's address.
  readonly id = input.required<string>();
  readonly mode = input<string>();

  private readonly customContentService = inject(CustomContentService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly mapsScriptService = inject(MapsScriptService);
  private readonly salePointUtilsService = inject(SalePointUtilsService);
  protected readonly salePointStateService = inject(SalePointStateService);
  private readonly yandexMapsService = inject(YandexMapsService);

  protected readonly $showMap = signal(false);
  /**
   * A repeated load, such as a pull to refresh, doesn't count as waiting while $data still holds
   * an answer, so what is on the screen can stay.
   */
  protected readonly $isWaiting = computed(
    () => this.salePointStateService.$loading() && !this.salePointStateService.$data(),
  );
  /**
   * Null before an answer as well as for a point without coordinates. $isMap therefore asks $data
   * too: until the answer comes, the map is not ruled out.
   */
  protected readonly $place = computed(() => {
    const point = this.salePointStateService.$data();
    return point && hasPlace(point) ? point : null;
  });
  /** On a map without the café nobody learns anything. */
  protected readonly $isMap = computed(
    () =>
      this.$showMap() &&
      !this.mapsScriptService.$isMissing() &&
      (!this.salePointStateService.$data() || !!this.$place()),
  );
  /**
   * With requireSync, toSignal throws unless position emits at once upon subscription. In return
   * the signal has a value from the start.
   */
  private readonly $position = toSignal(inject(GeolocationService).position, { requireSync: true });
  private readonly mapElement = viewChild(YandexMapComponent);
  /**
   * A signal, so that the effect in the constructor also runs when the map arrives after the
   * position.
   */
  private readonly $map = signal<YandexMap | null>(null);

  /**
   * Without read, a reference set on a component would give its instance and not its element.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  /**
   * Has to stand below content, as fields are initialised in order.
   */
  protected readonly $isAllowRefresher = isScrolledToTop(this.content);

  constructor() {
    effect(() => {
      const position = this.$position();
      // Shown beside the café, but never in its place: the map stays where the café is.
      if (this.$map() && position) this.mapElement()?.addSelfPoint(coordinatesOf(position));
    });
  }

  ngOnInit(): void {
    // Inputs have no value yet while fields are initialised, so the mode is read here. Only the
    // exact word map opens the map; no mode or another one opens the information.
    this.$showMap.set(this.mode() === 'map');
  }

  /**
   * Ionic calls this on a return to a page kept in its stack too, where ngOnInit doesn't run
   * again.
   */
  ionViewWillEnter(): void {
    void this.fetchSalePoint();
    this.yandexMapsService.updatePosition();
  }

  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    // A failed load doesn't reject here, so the refresher is hidden after it as well.
    await this.fetchSalePoint(true);
    event?.target.hideRefresher();
  }

  protected onMapReady(map: YandexMap): void {
    this.$map.set(map);
    const point = this.$place();
    if (point) this.showSalePointOnMap(point, map);
  }

  protected orderTaxi(point: SalePoint): void {
    void this.customContentService.openOrderTaxi(point);
  }

  private showSalePointOnMap(point: SalePoint & GeoPoint, ymapsMap: YandexMap): void {
    // Without the defaults, a missing address or description would stand in the balloon as the
    // word undefined.
    const { name, address_street = '', short_description = '' } = point;
    const placemark = new this.mapsScriptService.script.Placemark(
      coordinatesOf(point),
      {
        balloonContentHeader: cleanWords(name),
        balloonContentBody: cleanWords(`<p>${address_street}</p>${short_description}`),
      },
      {},
    );
    this.salePointUtilsService.setClustersToYmaps({ points: [placemark], ymapsMap, isHasPreset: false });
  }

  /**
   * Swallows a failed load, which lets ionViewWillEnter drop the promise without an unhandled
   * rejection.
   */
  private async fetchSalePoint(isForceCache = false): Promise<void> {
    const request = { salePointId: this.id(), isForceCache, destroyRef: this.destroyRef };
    // The customer has been told why, and the page offers another try.
    await this.salePointStateService.fetchSalePoint(request).catch(() => undefined);
  }
}
