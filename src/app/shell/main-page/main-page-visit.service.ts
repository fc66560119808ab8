import { DestroyRef, ErrorHandler, Injectable, inject } from '@angular/core';
import { FlexiblePaymentFlowStateService } from '../../cart/flexible-payment-flow/flexible-payment-flow-state.service';
import { MarketingGoal } from '../../core/codes/marketing';
import { MarketingEventsService } from '../../core/marketing/marketing-events.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { AppStartService } from '../app-start/app-start.service';
import { BootstrapService } from '../bootstrap/bootstrap.service';

/** What a visit to the main page sets off beside the page itself. */
@Injectable()
export class MainPageVisitService {
  private readonly appStartService = inject(AppStartService);
  private readonly bootstrapService = inject(BootstrapService);
  private readonly cartStore = inject(CartStore);
  private readonly destroyRef = inject(DestroyRef);
  private readonly errorHandler = inject(ErrorHandler);
  private readonly flexiblePaymentFlowStateService = inject(FlexiblePaymentFlowStateService);
  private readonly marketingEventsService = inject(MarketingEventsService);

  begin(): void {
    void this.bootstrapService.ready(() => {
      this.marketingEventsService.getEvents().goal(MarketingGoal.VisitMainPage);
      // Not before the stored cart is back: a filled one keeps its brand.
      void this.cartStore.setBrandId(null);
    });
    // Text blocks need this code. Fetched together with the page's data, it is there in time, and nothing moves.
    void this.appStartService.ready(() => import('../../core/texts/sanitize-html').catch(() => undefined));
  }

  fetchPaymentFlows(): void {
    for (const { code } of this.cartStore.correctOrderTypes) {
      this.flexiblePaymentFlowStateService
        .fetchFlexiblePaymentFlowSupported({ orderTypeCode: code, destroyRef: this.destroyRef })
        .catch((error: unknown) => this.errorHandler.handleError(error));
    }
  }
}
