/*
 * Renders the line with small fakes for the backend, login, navigation and storage, while the
 * services that hold the type, time, place and shop settings are real. The tests change these
 * services and then wait until the text of the same component agrees. The address in storage is
 * the home one, so only another address leads to a request.
 */
import { TestBed } from '@angular/core/testing';
import { Subject } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { OrderType } from '../../core/codes/order-type';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SettingsService } from '../../core/storage/settings.service';
import { OrderDateTimeStateService } from '../../state/order-date-time/order-date-time-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { OrderParamsButtonComponent } from './order-params-button.component';

describe('OrderParamsButtonComponent', () => {
  const home = { id: 'home', city: 'Москва', street: 'Арбат', house: '1' };
  const work = { ...home, id: 'work', street: 'Полянка', house: '2' };
  // One object for all the tests, so the login is set back before each of them.
  const auth = { isLogged: true, loginChanged$: new Subject<void>() };
  const shippingAddressList = vi.fn();

  beforeEach(() => {
    auth.isLogged = true;
    // The reset also forgets earlier calls, so each test counts its requests from zero.
    shippingAddressList.mockReset().mockResolvedValue({ list: [home, work] });
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: { shippingAddressList } },
        { provide: AppStateService, useValue: { getOrganizationId: () => 'org' } },
        { provide: AuthService, useValue: auth },
        { provide: NavigationService, useValue: {} },
        { provide: ServerStateService, useValue: { set: vi.fn() } },
        { provide: SettingsService, useValue: { get: () => ({ org: home }) } },
      ],
    });
  });

  // The component exists before the settings, café and type are set, so the line has to follow
  // later changes. The returned function reads the text anew at each call, as `waitFor` needs.
  async function show(type: number | null, changes: { isTimeHidden?: boolean } = {}) {
    const line = TestBed.createComponent(OrderParamsButtonComponent);
    await line.whenStable();
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      hide_mobile_app_delivery_time: changes.isTimeHidden,
    });
    const orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    orderSalePointStateService.setOrderSalePoint({ id: 'cafe', name: 'Кафе на Тверской' });
    // The id of the stored address, so the line can name the street without a request.
    orderSalePointStateService.setDeliveryAddressId('home');
    if (type) TestBed.inject(OrderTypeStateService).setType(new OrderType(type));
    await line.whenStable();
    return () => (line.nativeElement as HTMLElement).textContent.trim();
  }

  // A delivery ends with the street and house, a takeaway with the café, and an order in the café
  // has no place at all.
  it.each([
    [OrderType.TYPE_DELIVERY, {}, 'Доставка, Время не заполнено, Москва, Арбат 1'],
    [OrderType.TYPE_DELIVERY, { isTimeHidden: true }, 'Доставка, Москва, Арбат 1'],
    [OrderType.TYPE_TAKE_AWAY, {}, 'Самовывоз, Время не заполнено, Кафе на Тверской'],
    [OrderType.TYPE_BOOKING, { isTimeHidden: true }, 'Доставка, Кафе на Тверской'],
    [OrderType.TYPE_IN_INSTITUTION, {}, 'В заведении, Время не заполнено'],
    [null, {}, ''],
  ])('says how, when and where: order type %s, %o', async (type, changes, text) => {
    const line = await show(type, changes);
    await vi.waitFor(() => expect(line()).toBe(text));
  });

  it('follows the time that the customer picks', async () => {
    const line = await show(OrderType.TYPE_TAKE_AWAY);
    const orderDateTimeStateService = TestBed.inject(OrderDateTimeStateService);
    const says = (text: string) => vi.waitFor(() => expect(line()).toContain(`, ${text}, Кафе`));
    // Months count from zero: 4 is May, hence 12.05 below.
    orderDateTimeStateService.setDate(new Date(2024, 4, 12, 9, 5));
    orderDateTimeStateService.setDateHasChanged(true);
    // The flag for the nearest time has not been touched yet, and it wins over the date.
    await says('в ближ. время');
    orderDateTimeStateService.setIsNearestTime(false);
    await says('12.05 в 09:05');
    // The interval gives only the hours. The day still comes from the date set above, so 1 January
    // appears nowhere.
    orderDateTimeStateService.setIntervalPeriod({
      id: 1,
      start_period: '2024-01-01T10:00',
      end_period: '2024-01-01T12:00',
    });
    await says('12.05 c 10:00 до 12:00');
    orderDateTimeStateService.setDate(new Date());
    // The comma that `says` puts in front proves that no day stands before the hours.
    await says('c 10:00 до 12:00');
  });

  it('asks for the address only when it was chosen on another device', async () => {
    const line = await show(OrderType.TYPE_DELIVERY);
    expect(shippingAddressList).not.toHaveBeenCalled();
    // Storage does not have this id, so the address must come from the list.
    TestBed.inject(OrderSalePointStateService).setDeliveryAddressId('work');
    await vi.waitFor(() => expect(shippingAddressList).toHaveBeenCalledTimes(1));
    await vi.waitFor(() => expect(line()).toContain('Полянка 2'));
  });
});
