/*
 * Turns what happens in the app into calls to the analytics plug-in. The track methods gather
 * their values and look up a title, then pass through `event` to `send`, while the product and
 * error methods go to `send` directly. `send` waits for the start to end and drops the call when
 * the organisation has no key. The start reads that key, activates the plug-in and only then lets
 * the waiting calls go. Customer values come from the cached profile and may be undefined.
 */
import { Injectable, inject } from '@angular/core';
import { ApiCachedService } from '../api/api-cached.service';
import { type BuyerInfo, readBuyer } from '../api/records/buyer-info';
import { AuthService } from '../auth/auth.service';
import { AppStartSource, AuthType } from '../codes/app-codes';
import { OrderType, OrderTypeCode } from '../codes/order-type';
import { DeliveryKindTitle, PaymentKindTitle } from '../codes/payment';
import { PaymentDeliveryConverter } from '../codes/payment-delivery-converter';
import { AppMetricaPlugin, MetricaPurchase } from '../platform/app-metrica.plugin';
import { DeviceIdService } from '../platform/device-id.service';
import { PlatformService } from '../platform/platform.service';
import { ReadyServiceBase } from '../start/ready-service.base';
import { StartProgressService } from '../start/start-progress.service';
import { VariablesStateService } from '../texts/variables-state.service';
import { MetricsEventKey, MetricsEventTitles } from './metrics-events';

/**
 * Goes to the plug-in unchanged as the value of an event, so renaming a field here renames it in
 * the reports too.
 */
export interface MetricaRecommendation {
  source_block: string;
  product_id?: string;
  /** Its place in the slider, counted from 1. */
  pos?: number;
}

/**
 * Compared with the whole address, not with its beginning: a query or a fragment is enough to
 * leave the customer out.
 */
const pagesWithCustomer: string[] = [MetricsEventKey.MainPage, MetricsEventKey.ProfileView];

/**
 * An order type that is missing here is still reported, with an undefined title.
 */
const orderTypeTitles = new Map<number, string>([
  [OrderTypeCode.DELIVERY, DeliveryKindTitle.delivery],
  [OrderTypeCode.TAKE_AWAY, DeliveryKindTitle.pickup],
  [OrderTypeCode.PREORDER, DeliveryKindTitle.preOrder],
]);

/** Reports what customers do. Every call made during the start is kept until the service is ready. */
@Injectable({ providedIn: 'root' })
export class MetricaService extends ReadyServiceBase {
  protected readonly serviceName = 'MetricaService';

  private readonly appMetrica = inject(AppMetricaPlugin);
  private readonly variablesStateService = inject(VariablesStateService);
  private readonly authService = inject(AuthService);
  private readonly apiCachedService = inject(ApiCachedService);
  private readonly deviceIdService = inject(DeviceIdService);

  readonly events = MetricsEventTitles;
  /**
   * Stays false until the start has found a key, so it tells nothing reliable before the service
   * is ready.
   */
  hasMetrica = false;

  constructor() {
    super([inject(PlatformService), inject(StartProgressService).started]);
  }

  /** Organisations without a key of their own have no analytics. */
  protected override doInit(): void {
    // Trimming makes a key of mere blanks count as none, and removes blanks around a real one.
    const apiKey = this.variablesStateService.getVariable('appmetrica.key').trim();
    if (apiKey) {
      this.hasMetrica = true;
      // Not waited for, but called before the service turns ready, so the plug-in gets the
      // activation ahead of any event that was kept.
      void this.appMetrica.activate({ apiKey, sessionTimeout: 10 });
    }
    // Needed without a key as well: calls wait in `send` for this moment and would otherwise never
    // finish.
    this.initResolve();
  }

  event(name: string, value?: object): Promise<void> {
    // An empty name would leave an event that nobody can find, so it gets a common title instead.
    return this.send(() => this.appMetrica.reportEvent({ name: name || 'Неизвестное событие', value }));
  }

  reportError(name?: string, error?: string): Promise<void> {
    return this.send(() => this.appMetrica.reportError({ name, error }));
  }

  openProductCard(id: string, productName: string): Promise<void> {
    return this.send(() => this.appMetrica.openProductCard({ id, productName }));
  }

  addCartItem(id: string, productName: string): Promise<void> {
    return this.send(() => this.appMetrica.addCartItem({ id, productName }));
  }

  removeCartItem(id: string, productName: string): Promise<void> {
    return this.send(() => this.appMetrica.removeCartItem({ id, productName }));
  }

  buyItems(productsData: MetricaPurchase[]): Promise<void> {
    return this.send(() => this.appMetrica.buyItems({ productsData }));
  }

  /**
   * The device id and the profile are read first; the wait for the start comes afterwards, in
   * `send`.
   */
  async trackStart(source: AppStartSource): Promise<void> {
    const device_id = await this.deviceIdService.getUniqueDeviceId();
    const { id } = await this.getCustomer();
    await this.track('Start', { device_id, user_id: id, source });
  }

  async trackOpenPage(url: string): Promise<void> {
    const title = this.getEventNameByUrl(url);
    // Without this return an unknown page would be reported under the title for events without a
    // name.
    if (!title) return;
    // For a customer who is logged in, "/main" carries a user_id and "/main?x=1" does not. The
    // profile is read only when it is going to be sent.
    const isCustomerSent = this.authService.isLogged && pagesWithCustomer.includes(url);
    await this.event(title, isCustomerSent ? { user_id: (await this.getCustomer()).id } : undefined);
  }

  /** The title of the longest known address with which this one begins. */
  getEventNameByUrl(url: string): string {
    // The empty address is the main page. The caller still compares the address as it was given,
    // so no customer goes with it.
    const address = url || MetricsEventKey.MainPage;
    // Known addresses can begin with one another, so the order in which they are declared must not
    // decide. For "/profile/view#cards" both "/profile/view" and the longer address with the
    // fragment pass the filter, and sorting by falling length puts the longer one first.
    const [key] = Object.values(MetricsEventKey)
      .filter((start) => address.startsWith(start))
      .sort((first, second) => second.length - first.length);
    return key ? this.events[key] : '';
  }

  async trackAuthSuccessEvent(method: AuthType): Promise<void> {
    const { id } = await this.getCustomer();
    await this.track('EventAuthSuccess', { user_id: id, auth_method: method });
  }

  /**
   * Sends the name and phone besides the id, which the other customer events leave out.
   */
  async trackRegistrationEvent(): Promise<void> {
    const { id, name, phone } = await this.getCustomer();
    await this.track('EventRegistration', { user_id: id, name, phone });
  }

  async trackOpenQr(): Promise<void> {
    const { id } = await this.getCustomer();
    await this.track('EventOpenQr', { user_id: id });
  }

  trackSelectedCity(cityName: string | null): Promise<void> {
    return this.track('EventSelectCity', { city_name: cityName });
  }

  trackOpenCityModal(): Promise<void> {
    return this.track('ModalAppCitiesList');
  }

  /**
   * Gives the fields of the answer the names used in the reports; the values are passed on
   * unchecked, whatever their type.
   */
  trackCreateOrder(answer: {
    order_id?: unknown;
    payment_amount?: unknown;
    payment_type?: unknown;
  }): Promise<void> {
    return this.track('EventCreateOrder', {
      order_id: answer.order_id,
      total_price: answer.payment_amount,
      payment_method: answer.payment_type,
    });
  }

  trackOpenCheckout(sum: number): Promise<void> {
    return this.track('EventOpenCheckout', { total_price: sum });
  }

  trackOpenCart(cart: { cart_items_count: number; total_price: number }): Promise<void> {
    return this.track('EventOpenShopCart', cart);
  }

  trackSelectedCategory({ id, name }: { id: string; name: string }): Promise<void> {
    return this.track('EventCategoryView', { category_id: id, category_name: name });
  }

  trackChangePaymentType(paymentTypeCode: string): Promise<void> {
    // The code comes as text and is looked up as a number: "400" becomes 400, whose kind has the
    // title "Картой онлайн".
    const kind = PaymentDeliveryConverter.convertPaymentType(parseInt(paymentTypeCode, 10));
    return this.track('EventChangePaymentType', { payment_method: PaymentKindTitle[kind] });
  }

  trackChangeOrderTypeEvent({ code }: OrderType): Promise<void> {
    // Code 20 gives "Самовывоз"; code 50 has no entry and gives undefined, and the event goes out
    // all the same.
    return this.track('EventChangeOrderType', { order_type: orderTypeTitles.get(code) });
  }

  trackRecItemShown(recommendation: MetricaRecommendation): Promise<void> {
    return this.track('EventRecommendationItemShown', recommendation);
  }

  trackRecItemOpened(recommendation: MetricaRecommendation): Promise<void> {
    return this.track('EventRecommendationItemOpened', recommendation);
  }

  trackRecommendationAddToCart(recommendation: MetricaRecommendation): Promise<void> {
    return this.track('EventRecommendationAddToCart', recommendation);
  }

  /**
   * Takes the key itself, not its name in MetricsEventKey as `track` does, so it looks the title
   * up on its own.
   */
  trackOpenPurchase(
    key: typeof MetricsEventKey.EventOpenOrder | typeof MetricsEventKey.EventOpenPurchase,
    source: 'page' | 'profile' | 'main',
  ): Promise<void> {
    return this.event(this.events[key], { source });
  }

  /**
   * Two lookups: the name of the member gives the key, and the key gives the title. "Start" ends
   * up as "Запуск".
   */
  private track(event: keyof typeof MetricsEventKey, value?: object): Promise<void> {
    return this.event(this.events[MetricsEventKey[event]], value);
  }

  /**
   * Takes a function instead of a promise, so that the plug-in is not touched before the wait is
   * over. The key is checked after the wait, because the start is what sets `hasMetrica`. The
   * promise given back ends once the call is made, not when the plug-in has finished.
   */
  private async send(call: () => Promise<void>): Promise<void> {
    await this.ready();
    // Nobody waits for analytics; a failure of the plug-in is reported like any other error.
    if (this.hasMetrica) void call();
  }

  /** From the copy of the profile that is on the device; empty when there is none. */
  private async getCustomer(): Promise<BuyerInfo> {
    return readBuyer(await this.apiCachedService.buyerInfo());
  }
}
