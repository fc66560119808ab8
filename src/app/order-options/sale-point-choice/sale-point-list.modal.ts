/*
 * Loads the sale points for the order's city and brand, shows them, and closes with the one that
 * was chosen. $view says which of three states is on screen, and load moves it from loading to
 * either list or failed. The choice leaves only as the argument of closeModal; nothing is written
 * to the order's state.
 */
import { Component, inject, input, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type SalePoint, readSalePoints } from '../../core/api/records/sale-point';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';

/** Lets a form ask which sale point it is about. The order stays as it is. */
@MarketingPageVisit('sale-point-list-modal')
@Component({
  selector: 'sale-point-list-modal',
  imports: [ChoiceComponent, ErrorPageComponent, RadioGroupDirective, SheetComponent, VarTextPipe],
  templateUrl: './sale-point-list.modal.html',
})
export class SalePointListModal {
  /** Chosen in the form so far. */
  readonly currentSalePointId = input<string | null>(null);

  private readonly apiService = inject(ApiService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);

  protected readonly $list = signal<SalePoint[]>([]);
  protected readonly $view = signal<'loading' | 'list' | 'failed'>('loading');
  protected readonly $failure = signal<unknown>(null);

  constructor() {
    // Not awaited, as a constructor can't wait. That is fine because load turns a failure into a
    // view instead of rejecting.
    void this.load();
  }

  protected async load(): Promise<void> {
    this.$view.set('loading');
    const { brandId, cityId } = this.orderSalePointStateService;
    try {
      // An id that is null or empty adds no key at all, so the request is then not narrowed by it.
      const answer = await this.apiService.salePointList({
        ...(cityId && { city_id: cityId }),
        ...(brandId && { brand_id: brandId }),
      });
      // Read inside the try, so an answer that makes readSalePoints throw ends in the failed view
      // too. The list is filled before the view switches to it.
      this.$list.set(readSalePoints(answer));
      this.$view.set('list');
    } catch (failure) {
      this.$failure.set(failure);
      this.$view.set('failed');
    }
  }

  protected choose(point: SalePoint): void {
    void this.navigationService.closeModal(point);
  }
}
