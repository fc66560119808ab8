/*
 * Checks which pick-up places reach the sheet, when the backend is asked again, and what a failure
 * leaves behind. Only the API and the alerts are replaced; order type, city, brand and shop
 * settings come from the real state services, which the tests set as the app would. Time is faked,
 * so the local `fetch` has to move the clock before it can wait for the result.
 */
import { DestroyRef } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { OrderType, OrderTypeCode } from '../../core/codes/order-type';
import { AlertService } from '../../core/overlay/alert.service';
import { CartStateService } from '../cart/cart-state.service';
import { OrderSalePointStateService } from '../order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { ShopSettingsDefaults } from '../shop-settings/shop-settings';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { SelfSalePointsStateService } from './self-sale-points-state.service';

/**
 * A function, so that each request gets fresh objects. The ids are out of order on purpose: a list
 * that got sorted would show.
 */
const answer = () => ({
  success: true,
  sale_point_list: ['8', '1', '3', '5'].map((id) => ({ id, name: `Кафе ${id}` })),
});

describe('SelfSalePointsStateService', () => {
  const selfSalePointList = vi.fn();
  const alertService = { error: vi.fn() };
  let selfSalePointsStateService: SelfSalePointsStateService;

  beforeEach(() => {
    vi.useFakeTimers();
    selfSalePointList.mockReset().mockImplementation(async () => answer());
    // The service is not provided in the root, so it has to be listed here like the replacements.
    TestBed.configureTestingModule({
      providers: [
        SelfSalePointsStateService,
        { provide: ApiService, useValue: { selfSalePointList } },
        { provide: AlertService, useValue: alertService },
      ],
    });
    selfSalePointsStateService = TestBed.inject(SelfSalePointsStateService);
  });
  afterEach(() => void vi.useRealTimers());

  const fetch = async (force = false) => {
    const done = selfSalePointsStateService.fetchSelfSalePoints(force, TestBed.inject(DestroyRef));
    // A failure may come while the timers run, before anyone waits for it.
    done.catch(() => undefined);
    // Has to come before the `await` below: with faked timers a delay inside the request would not
    // end by itself, and the test would hang.
    await vi.advanceTimersByTimeAsync(500);
    await done;
    return selfSalePointsStateService.$list().map(({ id }) => id);
  };

  it('shows only the places that serve the order type', async () => {
    const shopSettingsStateService = TestBed.inject(ShopSettingsStateService);
    const group = { takeaway: true, sale_point_ids: ['3', '5'] };
    shopSettingsStateService.updateState('settings', {
      ...ShopSettingsDefaults,
      isIndividualDeliveryPayment: true,
      deliveryPaymentGroups: [
        group,
        { ...group, sale_point_ids: ['5', '8'] },
        { delivery: true, sale_point_ids: ['1'] },
      ],
    });
    // No order type is chosen yet, so the groups do not narrow the list, although they are
    // switched on.
    expect(await fetch()).toEqual(['8', '1', '3', '5']);
    TestBed.inject(OrderTypeStateService).setType(new OrderType(OrderTypeCode.TAKE_AWAY));
    // The takeaway groups hold 3 and 5, then 5 and 8. The places are filtered, not collected from
    // the groups, so 5 comes once and the backend's order stays; 1 belongs to delivery only.
    expect(await fetch()).toEqual(['8', '3', '5']);
  });

  it('asks once for each city and brand', async () => {
    const orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    await fetch();
    await fetch(true);
    // The forced call is answered from memory under the same cache id, so the one request is the
    // first, with `force` false.
    expect(selfSalePointList.mock.calls).toEqual([[{}, false]]);

    orderSalePointStateService.setCityId('2');
    await fetch();
    // The brand is found through the showcase, as the sale point state names none.
    vi.spyOn(TestBed.inject(ShopSettingsStateService), 'getBrandIdByShowCaseId').mockReturnValue('b1');
    TestBed.inject(CartStateService).setShowCaseIdFromBtn('s1');
    await fetch();
    expect(selfSalePointList.mock.calls.slice(1)).toEqual([
      [{ city_id: '2' }, false],
      [{ city_id: '2', brand_id: 'b1' }, false],
    ]);
  });

  it('has the sheet say why there are no places', async () => {
    const failure = { success: false, error_description: 'Нет связи' };
    selfSalePointList.mockRejectedValue(failure);
    await expect(fetch()).rejects.toBe(failure);
    expect([selfSalePointsStateService.$isErrorResponse(), selfSalePointsStateService.$failure()]).toEqual([
      true,
      failure,
    ]);
    // The sheet shows the failure from the state, so an alert would tell it twice.
    expect(alertService.error).not.toHaveBeenCalled();
  });
});
