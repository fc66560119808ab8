import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ApiResponseEnvelope, isConnectionWarning } from '../../core/api/records/api-response-envelope';
import type { SalePoint } from '../../core/api/records/sale-point';
import { ClockService } from '../../core/clock/clock.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
import { UrlParseService } from '../../core/start/url-parse.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderStateService } from '../../state/order/order-state.service';
import { CafeClock } from '../../state/order-time/cafe-clock';
import { clockTime } from '../../state/order-time/calendar';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { readWorkingHours } from '../../state/working-hours/merge-order-times';
import { CallWaiterIntervalService } from './call-waiter-interval.service';
import { findClosingTime } from './closing-time';
import { RegisteredDeskLogoutService } from './registered-desk-logout.service';
import { TABLE_PARAM } from './table-param';
import { TablePopoverService } from './table-popover.service';

interface TableAnswer extends ApiResponseEnvelope {
  table_id?: string;
  table_title?: string;
  showcase_id?: string | null;
  physical_sale_point?: SalePoint | null;
}

const MINUTE_MS = 60_000;
/** The kitchen of one brand serves tables until then. */
const LAST_ORDER_MINUTES = 60;
const WARNING_MINUTES = 105;

/** Seats guests at the table whose code they have scanned, and tells how long it is served. */
@Injectable({ providedIn: 'root' })
export class MobileOrderService {
  private readonly alerts = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly cart = inject(CartStore);
  private readonly clock = inject(ClockService);
  private readonly navigation = inject(NavigationService);
  private readonly order = inject(OrderStateService);
  private readonly org = inject(OrgService);
  private readonly popovers = inject(TablePopoverService);
  private readonly serverState = inject(ServerStateService);
  private readonly shopSettings = inject(ShopSettingsStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly urlParse = inject(UrlParseService);
  private readonly waiter = inject(CallWaiterIntervalService);
  private readonly watch = inject(RegisteredDeskLogoutService);
  private lastRegistration: Promise<unknown> = Promise.resolve();

  /**
   * Never fails: the guest has read why when it gives false, and may scan again. One code after another, or the
   * backend could have him at another table than the app.
   */
  async registerDesk(tableValue: string, fromDeepLink = false): Promise<boolean> {
    const code = this.prepareUrl(tableValue, fromDeepLink);
    const registration = this.lastRegistration.catch(() => undefined).then(() => this.register(code));
    this.lastRegistration = registration;
    try {
      return await registration;
    } catch (failure) {
      if (isConnectionWarning(failure)) {
        // Whoever has come by the table's own link has nothing here to tap once more.
        const answer = await this.alerts.error(failure, true);
        return answer === 'repeat' && this.registerDesk(tableValue, fromDeepLink);
      }
      await this.popovers.show('unavailableDesk', (failure as ErrorRecord).error_description);
      return false;
    }
  }

  /** A table's code is the link that opens the app there, or the text by which the backend knows it. */
  prepareUrl(text: string, isFromDeepLink = false): string {
    if (isFromDeepLink) return text;
    const [, query] = text.split(/[?#]/);
    return new URLSearchParams(query).get(TABLE_PARAM) || text;
  }

  /** Whether the kitchen still takes orders from the customer's table. If not, he has left it. */
  async isAllowToPay(): Promise<boolean> {
    if (!this.order.getIsMobileOrderActive()) return true;
    const closing = this.getClosing(this.order.getPhysicalSalePoint());
    if (closing.inMinutes > LAST_ORDER_MINUTES) return true;
    await this.popovers.show('timeError');
    await this.logoutFromTableAndClearStateData();
    void this.cart.clear();
    await this.navigation.main();
    return false;
  }

  private async register(code: string): Promise<boolean> {
    const table = await this.askForTable(code);
    if (!table.table_id || !table.table_title) return false;
    // Else whoever has left the table would sit there again after a reload.
    this.urlParse.forgetQueryParam(TABLE_PARAM);
    if (!(await this.isSeatedAt(table.table_id)) && !(await this.sitDown(code, table))) return true;
    await this.navigation.shop();
    return true;
  }

  private async askForTable(code: string): Promise<TableAnswer> {
    // Once the backend knows of the new table, the old one looks closed, and the watch would lead the guest home.
    this.watch.stopWatchAndUnsubscribe();
    try {
      return await this.api.registerDesk<TableAnswer>({ code_qr: code });
    } finally {
      if (this.order.getIsMobileOrderActive()) this.watch.startWatching();
    }
  }

  private async logoutFromTableAndClearStateData(): Promise<void> {
    try {
      await this.api.closeDesk({ code_qr: this.order.getQrUrlDesk() });
      this.watch.forgetTable();
    } catch {
      // His bill may still be open.
      await this.alerts.error(this.texts.getVariable('mobileOrder.logoutErrorMessage'));
    }
  }

  /**
   * He has scanned its code once more, or reloaded the page that the code leads to: then his cart stays, and his order.
   * The staff may have closed the table in the meantime, and a new visit begins.
   */
  private async isSeatedAt(tableId: string): Promise<boolean> {
    if (this.order.getOrderState().deskNumber !== tableId) return false;
    return !this.order.getOrderId() || this.watch.isTableOpen().catch(() => true);
  }

  /** All of the table at once, and nothing of an earlier one. False when it is too late for an order. */
  private async sitDown(code: string, table: TableAnswer): Promise<boolean> {
    const { table_id = '', table_title = '', showcase_id, physical_sale_point: salePoint = null } = table;
    const closing = this.getClosing(salePoint);
    if (closing.inMinutes <= LAST_ORDER_MINUTES) {
      // It was open for a moment only, and nobody has ordered there.
      void this.api.closeDesk({ code_qr: code }).catch(() => undefined);
      await this.popovers.show('timeError');
      return false;
    }
    this.watch.stopWatchAndUnsubscribe();
    this.order.clearRegisteredDesk();
    void this.cart.clear();
    // He was called to the table before.
    this.waiter.setWaiterComingStatus(false);
    this.order.setQrUrlDesk(code);
    this.order.setDeskTitle(table_title);
    this.order.setShowCaseId(showcase_id ?? '');
    this.order.setPhysicalSalePoint(salePoint);
    this.order.setDeskNumber(table_id);
    this.watch.startWatching();
    this.shopSettings.updateOrderTypes();
    this.setOrderType();
    // A menu may be open already, and of another brand.
    void this.cart.setBrandId(this.shopSettings.getBrandIdByShowCaseId(showcase_id ?? ''));
    if (closing.inMinutes <= WARNING_MINUTES) await this.popovers.show('timeWarning', closing.time);
    return true;
  }

  private setOrderType(): void {
    const type = this.cart.correctOrderTypes.find(({ isOrderInShop }) => isOrderInShop);
    if (!type) return;
    this.cart.setOrderType(type);
    void this.serverState.set({ type: type.value });
  }

  /** Only one brand's kitchen stops before the café closes. */
  private getClosing(salePoint: SalePoint | null): { inMinutes: number; time: string } {
    const hours = this.org.isKetto ? readWorkingHours(salePoint?.order_time) : null;
    const now = new CafeClock(this.clock.now(), salePoint?.timezone_offset).read();
    const closing = findClosingTime(hours, now);
    return closing
      ? { inMinutes: (closing.getTime() - now.getTime()) / MINUTE_MS, time: clockTime(closing) }
      : { inMinutes: Infinity, time: '' };
  }
}
