import { TestBed } from '@angular/core/testing';
import { MenuController } from '@ionic/angular/menu-controller';
import { Subject } from 'rxjs';
import { ApiService } from '../../../core/api/api.service';
import { AuthService } from '../../../core/auth/auth.service';
import { MetricaService } from '../../../core/metrica/metrica.service';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { ShopSettingsStateService } from '../../../state/shop-settings/shop-settings-state.service';
import { ActiveOrdersStateService } from './active-orders-state.service';
import { ActiveOrdersWidgetComponent } from './active-orders-widget.component';

/**
 * The id runs through both keys, so order(2, 300) can be recognised later by its purchase-2.
 */
const order = (id: number, payment_amount: number) => ({
  order_id: `order-${id}`,
  purchase_id: `purchase-${id}`,
  order_status: 'ready',
  order_time: '2026-03-05T12:00:00',
  order_type: 'takeaway',
  payment_amount,
  items_count: 2,
});

describe('active orders', () => {
  const shopActiveOrders = vi.fn();
  const swipeGesture = vi.fn();
  const loginChanged$ = new Subject<void>();
  // One list for metrics and navigation, so that their order relative to each other can be checked
  // as well.
  const happened: unknown[][] = [];
  const note =
    (name: string) =>
    async (...details: unknown[]) => {
      happened.push([name, ...details]);
    };

  beforeEach(() => {
    // Must come before the widget subscribes, or its timer would run on the real clock.
    vi.useFakeTimers();
    shopActiveOrders
      .mockReset()
      .mockResolvedValue({ success: true, data: [order(1, 1250.5), order(2, 300)] });
    // Emptied in place, because the array is a constant shared by all tests.
    happened.length = 0;
  });
  afterEach(() => vi.useRealTimers());

  function start({ isLogged = true, isActiveOrderEnabled = true } = {}) {
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { shopActiveOrders } },
        { provide: AuthService, useValue: { isLogged, loginChanged$ } },
        { provide: MenuController, useValue: { swipeGesture } },
        { provide: MetricaService, useValue: { trackOpenPurchase: note('tracked') } },
        { provide: NavigationService, useValue: { openPurchaseShowModal: note('opened') } },
        { provide: ShopSettingsStateService, useValue: { $settings: () => ({ isActiveOrderEnabled }) } },
      ],
    });
    return TestBed.createComponent(ActiveOrdersWidgetComponent);
  }

  it('asks at once and every half minute, and stops with the page', async () => {
    const widget = start();
    widget.detectChanges();
    await vi.advanceTimersByTimeAsync(0);
    expect(shopActiveOrders).toHaveBeenCalledTimes(1);
    // Requests go out at 0, 30 and 60 seconds, which makes three.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(shopActiveOrders).toHaveBeenCalledTimes(3);
    widget.destroy();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(shopActiveOrders).toHaveBeenCalledTimes(3);
  });

  // Each case turns off one condition and leaves the other at its default of true, so either one
  // alone has to keep the timer from starting.
  it.each([{ isLogged: false }, { isActiveOrderEnabled: false }])('asks nothing with %o', async (now) => {
    start(now).detectChanges();
    await vi.advanceTimersByTimeAsync(60_000);
    expect(shopActiveOrders).not.toHaveBeenCalled();
  });

  it('follows logins and logouts, which other pages may bring about', async () => {
    const widget = start({ isLogged: false });
    const { $activeOrderList } = TestBed.inject(ActiveOrdersStateService);
    const change = async (isLogged: boolean) => {
      // Changed before the event is sent, since the widget reads the flag while handling it.
      Object.assign(TestBed.inject(AuthService), { isLogged });
      loginChanged$.next();
      await vi.advanceTimersByTimeAsync(60_000);
    };
    widget.detectChanges();
    await change(true);
    expect($activeOrderList()).toHaveLength(2);
    await change(false);
    expect($activeOrderList()).toEqual([]);
    // All three belong to the minute after the login, at 0, 30 and 60 seconds; the minute after
    // the logout adds none.
    expect(shopActiveOrders).toHaveBeenCalledTimes(3);
  });

  it('keeps the orders through a failed request, and opens the tapped one', async () => {
    const failure = vi.spyOn(console, 'error').mockReturnValue();
    const widget = start();
    widget.detectChanges();
    // Only the first request falls into this second; the next one, at 30 seconds, meets the
    // rejection set below.
    await vi.advanceTimersByTimeAsync(1000);
    shopActiveOrders.mockRejectedValue({ success: false });
    await vi.advanceTimersByTimeAsync(30_000);
    expect(failure).toHaveBeenCalled();
    widget.detectChanges();

    const cards = (widget.nativeElement as HTMLElement).querySelectorAll('button');
    // The amount is cut out of the card's text: 1250.5 is written with a comma and a no-break
    // space between the thousands.
    expect([...cards].map(({ textContent }) => /товара, (.*) ₽/.exec(textContent)?.[1])).toEqual([
      '1\u00a0250,5',
      '300',
    ]);
    // With orders on show, the pipe has taken the left swipe away from the side menu.
    expect(swipeGesture).toHaveBeenLastCalledWith(false, 'left');
    cards[1].click();
    expect(happened).toEqual([
      ['tracked', 'eventOpenOrder', 'main'],
      ['opened', { purchaseId: 'purchase-2' }],
    ]);
  });
});
