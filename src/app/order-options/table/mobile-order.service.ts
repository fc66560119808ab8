import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ReadBy, optional, record, text, withDefault } from '../../core/api/read';
import { isConnectionWarning, reasonOf } from '../../core/api/records/api-response-envelope';
import { type SalePoint, readSalePoint } from '../../core/api/records/sale-point';
import { OneByOne } from '../../core/async/one-by-one';
import { ClockService } from '../../core/clock/clock.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { UrlParseService } from '../../core/start/url-parse.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderStateService } from '../../state/order/order-state.service';
import { CafeClock } from '../../state/order-time/cafe-clock';
import { addMinutes, clockTime } from '../../state/order-time/calendar';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { findClosingTime } from '../../state/working-hours/find-opening';
import { CallWaiterIntervalService } from './call-waiter-interval.service';
import { RegisteredDeskLogoutService } from './registered-desk-logout.service';
import { TABLE_PARAM } from './table-param';
import { TablePopoverService } from './table-popover.service';

const readTable = record({
  table_id: text,
  table_title: text,
  showcase_id: text,
  physical_sale_point: withDefault<SalePoint | null>(optional(readSalePoint), null),
});
type Table = ReadBy<typeof readTable>;

/** In the query of such a link stands its table. The backend gets any other text as it is. */
const TABLE_LINK = /^(?:https?:\/\/)?[\da-z.-]+\.[a-z.]{2,6}(?:\/\S*)?$/;

const MINUTE_MS = 60_000;
/** Minutes before the café closes at which the kitchen of one brand stops serving tables. */
const LAST_ORDER_MINUTES = 60;
const WARNING_MINUTES = 105;

/** Seats guests at the table whose code they have scanned, and tells how long it is served. */
@Injectable({ providedIn: 'root' })
export class MobileOrderService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly cartStore = inject(CartStore);
  private readonly clockService = inject(ClockService);
  private readonly navigationService = inject(NavigationService);
  private readonly orderStateService = inject(OrderStateService);
  private readonly orgService = inject(OrgService);
  private readonly tablePopoverService = inject(TablePopoverService);
  private readonly serverStateService = inject(ServerStateService);
  private readonly shopSettingsStateService = inject(ShopSettingsStateService);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly urlParseService = inject(UrlParseService);
  private readonly callWaiterIntervalService = inject(CallWaiterIntervalService);
  private readonly registeredDeskLogoutService = inject(RegisteredDeskLogoutService);
  private readonly registrations = new OneByOne();

  /**
   * Never fails: the guest has read why when it gives false, and may scan again. One code after another, or the
   * backend could have him at another table than the app.
   */
  async registerDesk(tableValue: string, fromDeepLink = false): Promise<boolean> {
    const code = this.prepareUrl(tableValue, fromDeepLink);
    try {
      return await this.registrations.run(() => this.register(code));
    } catch (failure) {
      if (isConnectionWarning(failure)) {
        // Offers to repeat: a guest who has come by the table's link has no button to tap again.
        const answer = await this.alertService.error(failure, true);
        return answer === 'repeat' && this.registerDesk(tableValue, fromDeepLink);
      }
      await this.tablePopoverService.show('unavailableDesk', reasonOf(failure));
      return false;
    }
  }

  /** A table's code is the link that opens the app there, or the text by which the backend knows it. */
  prepareUrl(text: string, isFromDeepLink = false): string {
    if (isFromDeepLink || !TABLE_LINK.test(text)) return text;
    const [, query] = text.split(/[?#]/);
    return new URLSearchParams(query).get(TABLE_PARAM) || text;
  }

  /** Whether the kitchen still takes orders from the customer's table. If not, he has left it. */
  async isAllowToPay(): Promise<boolean> {
    if (!this.orderStateService.getIsMobileOrderActive()) return true;
    const closing = this.getClosing(this.orderStateService.getPhysicalSalePoint());
    if (closing.inMinutes > LAST_ORDER_MINUTES) return true;
    await this.tablePopoverService.show('timeError');
    await this.logoutFromTableAndClearStateData();
    void this.cartStore.clear();
    await this.navigationService.main();
    return false;
  }

  private async register(code: string): Promise<boolean> {
    const table = await this.askForTable(code);
    if (!table.table_id || !table.table_title) return false;
    // Removed from the address: after a reload, a guest who has left the table would sit there again.
    this.urlParseService.forgetQueryParam(TABLE_PARAM);
    if (!(await this.isSeatedAt(table.table_id)) && !(await this.sitDown(code, table))) return true;
    await this.navigationService.shop();
    return true;
  }

  private async askForTable(code: string): Promise<Table> {
    // The watch rests meanwhile: the old table counts as closed now, and the guest would be led home.
    this.registeredDeskLogoutService.stopWatchAndUnsubscribe();
    try {
      return readTable(await this.apiService.registerDesk({ code_qr: code }));
    } finally {
      if (this.orderStateService.getIsMobileOrderActive()) this.registeredDeskLogoutService.startWatching();
    }
  }

  private async logoutFromTableAndClearStateData(): Promise<void> {
    try {
      await this.apiService.closeDesk({ code_qr: this.orderStateService.getQrUrlDesk() });
      this.registeredDeskLogoutService.forgetTable();
    } catch {
      // Refused, as the bill of the last table may still be open.
      await this.alertService.error(this.variablesStateService.getVariable('mobileOrder.logoutErrorMessage'));
    }
  }

  /**
   * Whether the guest sits at this table already, and has only scanned its code again or reloaded the page: then his
   * cart and his order stay. If the staff has closed the table meanwhile, a new visit begins.
   */
  private async isSeatedAt(tableId: string): Promise<boolean> {
    if (this.orderStateService.getOrderState().deskNumber !== tableId) return false;
    return (
      !this.orderStateService.getOrderId() || this.registeredDeskLogoutService.isTableOpen().catch(() => true)
    );
  }

  /** Replaces the last table by this one. False when it is too late for an order. */
  private async sitDown(code: string, table: Table): Promise<boolean> {
    const { table_id, table_title, showcase_id, physical_sale_point: salePoint } = table;
    const closing = this.getClosing(salePoint);
    if (closing.inMinutes <= LAST_ORDER_MINUTES) {
      // The question has opened the table, where nobody can order any more.
      void this.apiService.closeDesk({ code_qr: code }).catch(() => undefined);
      await this.tablePopoverService.show('timeError');
      return false;
    }
    this.registeredDeskLogoutService.stopWatchAndUnsubscribe();
    this.orderStateService.clearRegisteredDesk();
    void this.cartStore.clear();
    // The waiter on his way was called to the last table.
    this.callWaiterIntervalService.setWaiterComingStatus(false);
    this.orderStateService.setQrUrlDesk(code);
    this.orderStateService.setDeskTitle(table_title);
    this.orderStateService.setShowCaseId(showcase_id);
    this.orderStateService.setPhysicalSalePoint(salePoint);
    this.orderStateService.setDeskNumber(table_id);
    this.registeredDeskLogoutService.startWatching();
    this.shopSettingsStateService.updateOrderTypes();
    this.setOrderType();
    // An open menu may be that of another brand.
    void this.cartStore.setBrandId(this.shopSettingsStateService.getBrandIdByShowCaseId(showcase_id));
    if (closing.inMinutes <= WARNING_MINUTES)
      await this.tablePopoverService.show('timeWarning', closing.lastOrder);
    return true;
  }

  private setOrderType(): void {
    const type = this.cartStore.correctOrderTypes.find(({ isOrderInShop }) => isOrderInShop);
    if (!type) return;
    this.cartStore.setOrderType(type);
    void this.serverStateService.set({ type: type.value });
  }

  /** Only one brand's kitchen stops before the café closes. */
  private getClosing(salePoint: SalePoint | null): { inMinutes: number; lastOrder: string } {
    const hours = this.orgService.isKetto ? salePoint?.order_time : null;
    const now = new CafeClock(this.clockService.now()).read();
    const closing = hours && findClosingTime(hours, now);
    return closing
      ? {
          inMinutes: (closing.getTime() - now.getTime()) / MINUTE_MS,
          lastOrder: clockTime(addMinutes(closing, -LAST_ORDER_MINUTES)),
        }
      : { inMinutes: Infinity, lastOrder: '' };
  }
}
