/*
 * Loads the saved addresses when the sheet opens, marks the current one and, in select mode, hands
 * a tapped one to the order. Loading and choosing meet in the id of the marked row: a load sets it
 * from the remembered address, a tap sets it at once, and the order's own address replaces it when
 * the answer is there. Adding an address leads back into the same load, this time a forced one.
 */
import { Component, AfterViewInit, DestroyRef, OnInit, computed, inject, input, signal } from '@angular/core';
import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { MarketingGoal } from '../../core/codes/marketing';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { DeliveryAddressStateService } from '../../state/delivery-address/delivery-address-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ChooseAddressService } from '../choose-address/choose-address.service';
import { DeliveryAddressService } from '../choose-address/delivery-address.service';
import { NewAddressService } from '../new-address.service';
import { DeliveryAddressSkeletonComponent } from './delivery-address-skeleton.component';

/** The customer's saved addresses, and the way to a new one. */
@MarketingPageVisit('delivery-address-list-modal')
@Component({
  selector: 'app-delivery-address-list-modal',
  imports: [
    ChoiceComponent,
    DeliveryAddressSkeletonComponent,
    ErrorPageComponent,
    RadioGroupDirective,
    SheetComponent,
    VarTextPipe,
  ],
  providers: [DeliveryAddressStateService],
  templateUrl: './delivery-address-list.modal.html',
})
export class DeliveryAddressListModal implements OnInit, AfterViewInit {
  /** With it, a tap on an address makes it that of the order. */
  readonly $selectMode = input(false);

  private readonly chooseAddressService = inject(ChooseAddressService);
  private readonly deliveryAddressService = inject(DeliveryAddressService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly marketingEventsService = inject(MarketingEventsService);
  private readonly navigationService = inject(NavigationService);
  private readonly newAddressService = inject(NewAddressService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  /**
   * Provided by this component itself, so each opened sheet starts with a list state of its own.
   */
  protected readonly deliveryAddressStateService = inject(DeliveryAddressStateService);

  /**
   * Null marks no row.
   */
  protected readonly $currentId = signal<string | null>(null);
  /** The backend is being asked who delivers to the tapped address. */
  protected readonly $isApplying = signal(false);
  /**
   * The list has no entries while it loads or after a failure either. Only an answer without
   * addresses counts as empty.
   */
  protected readonly $isEmpty = computed(
    () =>
      this.deliveryAddressStateService.$list().length === 0 &&
      !this.deliveryAddressStateService.$loading() &&
      !this.deliveryAddressStateService.$isErrorResponse(),
  );

  ngOnInit(): void {
    // Not waited for: the page is drawn meanwhile, and the method handles its own failures.
    void this.loadAddresses();
  }

  ngAfterViewInit(): void {
    this.marketingEventsService.getEvents().goal(MarketingGoal.VisitDeliveryPage);
  }

  /**
   * The mark is set only after a load that succeeded. After a failure it stays where it was.
   */
  protected async loadAddresses(isForceCache = false): Promise<void> {
    try {
      await this.deliveryAddressStateService.fetchDeliveryAddresses(isForceCache, this.destroyRef);
      this.setCurrentAddress();
    } catch {
      // The sheet says why, and offers another try.
    }
  }

  /**
   * Marks the row before the answer and corrects the mark after it. If the order goes to work and
   * home is tapped but refused, the mark jumps to home and then back to work.
   */
  protected async chooseAddress(address: DeliveryAddress): Promise<void> {
    if (!this.$selectMode()) return;
    this.$currentId.set(address.id);
    this.$isApplying.set(true);
    const isApplied = await this.chooseAddressService.setDeliveryAddress(address);
    // The sheet may have been closed during the wait. Going on would then close whichever sheet is
    // open now.
    if (this.destroyRef.destroyed) return;
    // Whoever has gone on meanwhile must not lose the sheet that he is in.
    if (isApplied && this.navigationService.isOnTop('DeliveryAddressListModal')) {
      await this.navigationService.closeModal(true);
    }
    // Reached after a refusal, and also after a success under another sheet. The list is then
    // still open, so it has to be released and show where the order really goes.
    this.$isApplying.set(false);
    this.$currentId.set(this.orderSalePointStateService.deliveryAddressId);
  }

  protected async addAddress(): Promise<void> {
    // The forced load is needed because the list fetched earlier lacks the new address. A form
    // left without saving gives a falsy answer and changes nothing.
    if (await this.newAddressService.ask()) await this.loadAddresses(true);
  }

  protected addressPrettyPrint(address: DeliveryAddress): string {
    return this.deliveryAddressService.prettyPrint(address);
  }

  /**
   * The remembered address may be gone from the list, or there may be none. The mark then stays as
   * it was, which is null on the first load.
   */
  private setCurrentAddress(): void {
    const last = this.chooseAddressService.getStoragePoint('lastDeliveryAddresses');
    if (this.deliveryAddressStateService.list.some(({ id }) => id === last?.id))
      this.$currentId.set(last!.id);
  }
}
