/*
 * Turns a tap on a block or menu into a sheet, a widget or a navigation action, as the rules of
 * its source say. A tap passes the filter of its source, then the wait for the start to settle,
 * then the showcase check, and any of these can end or delay it. Sheets and widgets return early
 * with what the block still has to do; everything else goes to doAction, after the cart state has
 * noted the brand where the rules ask for it.
 */
import { Injectable, inject } from '@angular/core';
import { lastValueFrom } from 'rxjs';
import { WidgetService } from '../../core/marketing/widget.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { BlockActionCode } from '../../core/start/block-action-code';
import { StartProgressService } from '../../core/start/start-progress.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { CartStateService } from '../../state/cart/cart-state.service';
import { isCatalogueAction } from '../../state/delivery-override/catalogue-actions';
import { DeliveryOverrideService } from '../../state/delivery-override/delivery-override.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { OrderService } from '../../state/order/order.service';
import { PageLoadingService } from '../loaders/page-loading.service';
import { ACTION_STARTED } from '../navigation-action/action-started';
import { MenuAction } from '../navigation-action/menu-action';
import { NavigationActionService } from '../navigation-action/navigation-action.service';
import { TapRules, TapSource, tapRules } from './tap-source';

export interface BlockTap {
  action?: string;
  param?: unknown;
  title?: string;
  /**
   * When missing, it counts as an empty string for the check and the cart state, but goes to
   * doAction as it is.
   */
  showCaseId?: string;
}

/** What the tapped block itself still has to do: a banner hides after its widget, a slider closes its sheet. */
export type TapOutcome = 'widgetShown' | 'closeSheets' | undefined;

/** Answers the taps on all blocks of the main page and on both menus. */
@Injectable({ providedIn: 'root' })
export class BlockTapService {
  private readonly cartStateService = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly deliveryOverrideService = inject(DeliveryOverrideService);
  private readonly navigationService = inject(NavigationService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly orderService = inject(OrderService);
  private readonly orderTypeStateService = inject(OrderTypeStateService);
  private readonly pageLoadingService = inject(PageLoadingService);
  private readonly startProgressService = inject(StartProgressService);
  private readonly widgetService = inject(WidgetService);

  async tap(source: TapSource, { action, param, title, showCaseId }: BlockTap): Promise<TapOutcome> {
    const rules: TapRules = tapRules[source];
    // A slide tapped with the shop action stops at its only list, and its picture tapped with a
    // product stops at its except list, so the two never both answer one tap.
    if (!action || rules.except?.includes(action) || (rules.only && !rules.only.includes(action))) return;
    if (isCatalogueAction(action) || action === MenuAction.CART) {
      // Has to come before the check, because mayOpen reads the order type at the moment it is
      // called.
      await lastValueFrom(this.pageLoadingService.during(() => this.startProgressService.settled.ready()));
    }
    // The unchecked list wins over isChecked. For a link from a banner button no await is added
    // here, so the action can still start within the tap itself.
    const isChecked = rules.isChecked && !rules.unchecked?.includes(action);
    if (isChecked && !(await this.mayOpen(action, showCaseId))) return;

    if (action === BlockActionCode.CONTENT_ITEM && rules.isSheetOpened) {
      const answer = await this.navigationService.openContentShowModal<string>({ itemId: param });
      // Any other answer, such as a sheet that was simply closed, leaves the block with nothing to
      // do.
      return answer === ACTION_STARTED ? 'closeSheets' : undefined;
    }
    if (action === BlockActionCode.TAVIK_WIDGET && rules.isWidgetShown) {
      const isShown = await lastValueFrom(
        this.pageLoadingService.during(() => this.widgetService.show(String(param), null)),
      );
      // A widget that is not shown ends the tap as well; doAction is not tried in its place.
      return isShown ? 'widgetShown' : undefined;
    }
    // Both values are set before doAction, so that they are in place when the action starts. For
    // other actions the earlier values stay.
    if (rules.taken.includes(action)) {
      this.cartStateService.setShowCaseIdFromBtn(showCaseId ?? '');
      this.cartStateService.setActionFromBtn(action);
    }
    // With param 7 and showcase 3, the shop opens with 3 from an image but with 7 from a button
    // row. A product gets 7 from both.
    const isShopByShowCase = action === BlockActionCode.SHOP && rules.isShopByShowCase;
    this.navigationActionService.doAction({
      action,
      action_param: isShopByShowCase ? showCaseId : param,
      title,
      showCaseId,
    });
    return undefined;
  }

  /** Whether the showcase may be opened; the customer may be asked for the order type first. */
  mayOpen(action: string, showCaseId = ''): Promise<boolean> {
    // Zero is passed on while no order type is set.
    const orderTypeCode = this.orderTypeStateService.type?.code ?? 0;
    return this.deliveryOverrideService.findDeliveryType(
      showCaseId,
      action,
      orderTypeCode,
      this.orderService,
      this.cartStore,
    );
  }
}
