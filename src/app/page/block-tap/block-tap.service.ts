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
  showCaseId?: string;
}

/** What the tapped block itself still has to do: a banner hides after its widget, a slider closes its sheet. */
export type TapOutcome = 'widgetShown' | 'closeSheets' | undefined;

/** Answers the taps on all blocks of the main page and on both menus. */
@Injectable({ providedIn: 'root' })
export class BlockTapService {
  private readonly cartState = inject(CartStateService);
  private readonly cartStore = inject(CartStore);
  private readonly deliveryOverride = inject(DeliveryOverrideService);
  private readonly navigation = inject(NavigationService);
  private readonly navigationAction = inject(NavigationActionService);
  private readonly orderService = inject(OrderService);
  private readonly orderType = inject(OrderTypeStateService);
  private readonly pageLoading = inject(PageLoadingService);
  private readonly progress = inject(StartProgressService);
  private readonly widget = inject(WidgetService);

  async tap(source: TapSource, { action, param, title, showCaseId }: BlockTap): Promise<TapOutcome> {
    const rules: TapRules = tapRules[source];
    if (!action || rules.except?.includes(action) || (rules.only && !rules.only.includes(action))) return;
    if (isCatalogueAction(action) || action === MenuAction.CART) {
      await lastValueFrom(this.pageLoading.during(() => this.progress.orderRestored.ready()));
    }
    const isChecked = rules.isChecked && !rules.unchecked?.includes(action);
    if (isChecked && !(await this.mayOpen(action, showCaseId))) return;

    if (action === BlockActionCode.CONTENT_ITEM && rules.isSheetOpened) {
      const answer = await this.navigation.openContentShowModal<string>({ itemId: param });
      return answer === ACTION_STARTED ? 'closeSheets' : undefined;
    }
    if (action === BlockActionCode.TAVIK_WIDGET && rules.isWidgetShown) {
      const isShown = await lastValueFrom(
        this.pageLoading.during(() => this.widget.show(String(param), null)),
      );
      return isShown ? 'widgetShown' : undefined;
    }
    if (rules.taken.includes(action)) {
      this.cartState.setShowCaseIdFromBtn(showCaseId ?? '');
      this.cartState.setActionFromBtn(action);
    }
    const isShopByShowCase = action === BlockActionCode.SHOP && rules.isShopByShowCase;
    this.navigationAction.doAction({
      action,
      action_param: isShopByShowCase ? showCaseId : param,
      title,
      showCaseId,
    });
    return undefined;
  }

  /** Whether the showcase may be opened; the customer may be asked for the order type first. */
  mayOpen(action: string, showCaseId = ''): Promise<boolean> {
    const orderTypeCode = this.orderType.type?.code ?? 0;
    return this.deliveryOverride.findDeliveryType(
      showCaseId,
      action,
      orderTypeCode,
      this.orderService,
      this.cartStore,
    );
  }
}
