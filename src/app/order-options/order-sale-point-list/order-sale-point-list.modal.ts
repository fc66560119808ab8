/*
 * Lets the customer choose a pickup place from a searchable list or a map. Loading starts in the
 * constructor; the loaded points and the position flow through computed signals that sort, then
 * search, then feed the visible rows. Taps, and a list with a single place, end in `choose`, which
 * asks the backend-facing service to apply the place. It closes the sheet on success and otherwise
 * reports an error and keeps the sheet open.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  computed,
  effect,
  inject,
  signal,
  untracked,
  viewChild,
} from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import type { ViewDidEnter } from '@ionic/angular/common';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { growingList } from '../../page/growing-list/growing-list';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { SelfSalePointsStateService } from '../../state/self-sale-points/self-sale-points-state.service';
import { ChooseAddressService } from '../choose-address/choose-address.service';
import { FieldNotDismissModalDirective } from '../field-not-dismiss-modal.directive';
import { GeolocationService } from '../maps/geolocation.service';
import { SalePointUtilsService } from '../maps/sale-point-utils.service';
import { YandexMapsService } from '../maps/yandex-maps.service';
import { SalePointMapComponent } from '../sale-point-map/sale-point-map.component';
import { SalePointMarks } from '../sale-point-map/sale-point-marks';
import { SalePointListSkeletonComponent } from '../sale-point-row/sale-point-list-skeleton.component';
import { SalePointRowComponent } from '../sale-point-row/sale-point-row.component';
import { SalePointSearchComponent } from '../sale-point-search/sale-point-search.component';

/** Where the customer picks his order up: nearest first, or on a map. */
@MarketingPageVisit('order-sale-point-list-modal')
@Component({
  selector: 'app-order-sale-point-list-modal',
  imports: [
    ErrorPageComponent,
    FieldNotDismissModalDirective,
    RadioGroupDirective,
    SalePointListSkeletonComponent,
    SalePointMapComponent,
    SalePointRowComponent,
    SalePointSearchComponent,
    SheetComponent,
    VarTextPipe,
  ],
  providers: [SalePointMarks, SelfSalePointsStateService],
  templateUrl: './order-sale-point-list.modal.html',
  styleUrl: './order-sale-point-list.modal.scss',
})
export class OrderSalePointListModal implements ViewDidEnter {
  private readonly alertService = inject(AlertService);
  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly navigationService = inject(NavigationService);
  private readonly salePointUtilsService = inject(SalePointUtilsService);
  /**
   * Provided by this component, so each opened sheet has its own list, which goes away with it.
   */
  protected readonly selfSalePointsStateService = inject(SelfSalePointsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly yandexMapsService = inject(YandexMapsService);

  protected readonly $isShowMap = signal(false);
  protected readonly $search = signal('');
  /**
   * Set once the opening animation is over; the automatic choice waits for it.
   */
  private readonly $hasEntered = signal(false);
  /**
   * Starts with the place of the current order, if there is one, so its row is marked from the
   * beginning.
   */
  protected readonly $chosenId = signal(inject(OrderSalePointStateService).orderSalePoint?.id);
  /** The hours of the tapped point are being asked for. */
  protected readonly $isApplying = signal(false);

  /**
   * `requireSync` throws unless the stream emits at once on subscription, so the source has to
   * start with a value, null included.
   */
  private readonly $position = toSignal(inject(GeolocationService).position, { requireSync: true });
  /**
   * Sorted anew when the list or the position changes, so a position that arrives late reorders
   * rows already on screen.
   */
  protected readonly $list = computed(() =>
    this.salePointUtilsService.getNearestFirst(this.$position(), this.selfSalePointsStateService.$list()),
  );
  /**
   * Filtering keeps the order, so the nearest match comes first.
   */
  protected readonly $found = computed(() => this.salePointUtilsService.search(this.$list(), this.$search()));
  private readonly end = viewChild<ElementRef<HTMLElement>>('end');
  protected readonly $rows = growingList(this.$found, this.end);

  constructor() {
    // Runs again when the list or the entered flag changes, so it does not matter which of the two
    // comes first.
    effect(() => {
      // An empty list leaves `only` undefined, and two or more fill `others`; just one place
      // passes. `untracked` keeps signals read inside `choose` from triggering the effect again.
      const [only, ...others] = this.selfSalePointsStateService.$list();
      // Not while the sheet still opens: closing it would close the one beneath.
      if (this.$hasEntered() && only && !others.length) untracked(() => void this.choose(only.id));
    });
    void this.load();
  }

  ionViewDidEnter(): void {
    this.$hasEntered.set(true);
  }

  /**
   * May be called again after a failure, since the error is swallowed here. The list is then read
   * after the attempt, and a failed first one leaves nothing to sort.
   */
  protected async load(): Promise<void> {
    // The sheet says why, and offers another try.
    await this.selfSalePointsStateService.fetchSelfSalePoints(false, this.destroyRef).catch(() => undefined);
    // With a single place, the customer isn't asked for his position.
    if (this.selfSalePointsStateService.$list().length > 1) this.yandexMapsService.updatePosition();
  }

  protected onRowTap({ target }: Event, { id }: SalePoint): void {
    // A button in the organisation's text may stand for another place than the row.
    const offered = (target as Element).closest('.choose-sale-point');
    // A button without the attribute gives null, which `choose` answers with an error message
    // instead of taking the row's place.
    void this.choose(offered ? offered.getAttribute('sale-point-id') : id);
  }

  protected async openShortInfo(currentPoint: SalePoint): Promise<void> {
    const answer = await this.navigationService.openSalePointShortInfoModal<string>({ currentPoint });
    // The inner sheet has answered that it is closed, so this one follows, without a result for
    // its opener.
    if (answer === 'isClosed') await this.navigationService.closeModal();
  }

  /**
   * Looks the place up in the loaded list, so null or an unknown id changes nothing but shows an
   * error.
   */
  private async choose(id: string | null): Promise<void> {
    const point = this.selfSalePointsStateService.$list().find((entry) => entry.id === id);
    if (!point)
      return void this.alertService.error(
        this.variablesStateService.getVariable('global.somethingWentWrong'),
      );
    // Marks the row before the answer is known. The id and the flag together identify the latest
    // choice: after taps on A and B, A's answer finds B's id; after two taps on A, the first
    // answer handled clears the flag and the other is dropped.
    this.$chosenId.set(point.id);
    this.$isApplying.set(true);
    const isApplied = await this.chooseAddressService.setSalePoint(point);
    // A later tap decides. And once the customer has closed the sheet himself, another one is on top.
    if (this.$chosenId() !== id || !this.$isApplying() || this.destroyRef.destroyed) return;
    // From here on, answers to overtaken taps find the flag down and return above.
    this.$isApplying.set(false);
    if (isApplied) {
      // Not while the customer reads about a place in a sheet over this one.
      if (this.navigationService.isOnTop('OrderSalePointListModal'))
        await this.navigationService.closeModal(true);
      // The place is applied even if another sheet lies on top; this one then simply stays open.
      return;
    }
    // The place was not accepted, so its mark goes before the message appears, and the customer
    // can pick again.
    this.$chosenId.set(undefined);
    await this.alertService.error(
      this.variablesStateService.getVariable('modal.orderSalePointList.notServedError'),
    );
  }
}
