/*
 * Feeds raw start answers to the settings service and checks what its signals and lookups then
 * give. A minimal answer that is just accepted serves as the base, and each test spreads its own
 * fields over it. The service is taken anew from the TestBed before each test, so settings do not
 * leak from one to the next. The real order state and texts are used, which is why the expected
 * titles are in Russian.
 */
import { TestBed } from '@angular/core/testing';
import { OrderStateService } from '../order/order-state.service';
import { ShopSettingsStateService } from './shop-settings-state.service';

/**
 * Both parts are required: without payment types or interval days setSettings throws.
 */
const answer = {
  payment_types: { 100: true },
  interval_settings: {
    interval_days: {
      monday: { available: true },
      tuesday: { available: false },
      sunday: { available: true },
    },
  },
};

describe('ShopSettingsStateService', () => {
  let shopSettingsStateService: ShopSettingsStateService;

  beforeEach(() => (shopSettingsStateService = TestBed.inject(ShopSettingsStateService)));

  // Reduces the order types to pairs, so that plain arrays can be compared with OrderType
  // instances.
  const typesOf = () => shopSettingsStateService.$orderTypes().map(({ code, name }) => [code, name]);

  it('reads what a shop sends in its own ways', () => {
    const morning = { id: 1, start_period: '2024-05-01T10:00', end_period: '2024-05-01T12:00' };
    // Covers the odd shapes at once: cities as an object, periods as JSON text, ids as an indexed
    // object and a number as a string. The second period has no end and must be dropped.
    shopSettingsStateService.setSettings({
      ...answer,
      delivery_type: 'interval',
      cities: { 7: 'Казань', 5: 'Москва' },
      interval_periods: JSON.stringify([morning, { id: 2, start_period: '2024-05-01T12:00' }]),
      delivery_payment_groups: [{ takeaway: true, sale_point_ids: { 0: 3, 1: 'p5' } }],
      delivery_time_step_minutes: '10',
      max_client_buyer_children: 0,
    });

    expect(shopSettingsStateService.$settings()).toMatchObject({
      cities: [
        { id: '5', name: 'Москва' },
        { id: '7', name: 'Казань' },
      ],
      intervalPeriods: [morning],
      intervalSettings: { hide_time_interval: false, interval_days: [1, 0] },
      deliveryPaymentGroups: [{ takeaway: true, sale_point_ids: ['3', 'p5'] }],
      deliveryTimeStepMinutes: 10,
      deliveryTimeMinMinutes: undefined,
      maxClientBuyerChildren: 4,
    });
    expect(shopSettingsStateService.$deliveryType()).toBe('interval');
  });

  it('keeps the old settings when new ones cannot be used', () => {
    shopSettingsStateService.setSettings({
      ...answer,
      is_delivery_enabled: true,
      interval_periods: '{broken',
    });
    const settings = shopSettingsStateService.$settings();
    // Broken JSON in the periods counts as no periods and does not make the answer unusable.
    expect(settings.intervalPeriods).toEqual([]);
    for (const unusable of [
      undefined,
      { payment_types: {} },
      { interval_settings: answer.interval_settings },
    ]) {
      expect(() => shopSettingsStateService.setSettings(unusable)).toThrow();
    }
    // toBe asks for the very same object, which shows that a failed call did not write anything to
    // the settings.
    expect(shopSettingsStateService.$settings()).toBe(settings);
  });

  it('offers the enabled order types, the menu without any, and one of its own at a table', () => {
    shopSettingsStateService.setSettings(answer);
    // The menu and delivery both have code 10 here, so the title is what tells them apart.
    expect(typesOf()).toEqual([[10, 'Меню']]);

    shopSettingsStateService.setSettings({
      ...answer,
      is_preorder_enabled: true,
      is_delivery_enabled: true,
      is_in_institution_enabled: true,
    });
    // The order is that of the table in buildOrderTypes, not of the answer, where preorder came
    // first. The order in the venue is missing because setSettings builds the list as if away from
    // a table.
    expect(typesOf()).toEqual([
      [10, 'Доставка'],
      [30, 'Предзаказ'],
    ]);

    // A desk number alone does not change the list; it has to be rebuilt by updateOrderTypes.
    TestBed.inject(OrderStateService).setDeskNumber('12');
    shopSettingsStateService.updateOrderTypes();
    expect(typesOf()).toEqual([[50, 'В заведении']]);
  });

  it('lets a showcase decide the order type and the way of choosing a time', () => {
    const override = (delivery: string[], takeaway: string[], preorder: string[]) => ({
      delivery_override: {
        delivery: { showcases: delivery, type: 'time' },
        takeaway: { showcases: takeaway, type: 'time' },
        preorder: { showcases: preorder, type: 'interval' },
      },
    });
    // The empty group must be passed over. 'cafe' stands under takeaway and preorder of one group,
    // where takeaway wins. 'courier' stands under delivery in an earlier group than its takeaway,
    // so the search ends with the refusal.
    shopSettingsStateService.setSettings({
      ...answer,
      delivery_payment_groups: [
        {},
        override(['courier'], ['cafe'], ['cakes', 'cafe']),
        override([], ['courier'], []),
      ],
    });

    expect(shopSettingsStateService.getDeliveryOverrideTypeItems('cafe')).toEqual([20, 'Заказ в кафе']);
    expect(shopSettingsStateService.$deliveryType()).toBe('time');
    expect(shopSettingsStateService.getDeliveryOverrideTypeItems('cakes')).toEqual([30, 'Предзаказ']);
    expect(shopSettingsStateService.$deliveryType()).toBe('interval');
    expect(() => shopSettingsStateService.getDeliveryOverrideTypeItems('courier')).toThrow(
      'Данный вид доставки недоступен',
    );
    expect(() => shopSettingsStateService.getDeliveryOverrideTypeItems('other')).toThrow(
      'Данная витрина не подключена ни к одному типу доставки',
    );
  });

  it('finds brands and showcases by each other', () => {
    shopSettingsStateService.setSettings({
      ...answer,
      brands: ['b1', 'b2', 'b3'].map((id) => ({ id })),
      showcases: [
        { id: 's1', client_organization_brand_id: 'b2', city_ids: ['1'] },
        { id: 's2', client_organization_brand_id: 'b1', city_ids: { 0: 1, 1: 2 } },
        { id: 's3', client_organization_brand_id: 'b2', city_ids: ['2'] },
      ],
    });
    const idsIn = (city: string | null) =>
      shopSettingsStateService.getBrandListByCity(city).map(({ id }) => id);

    // City '1' is served by s1 and s2, hence by b2 and b1, yet the result keeps the order of the
    // brand list. No city means no filter.
    expect([idsIn('1'), idsIn('3'), idsIn(null)]).toEqual([['b1', 'b2'], [], ['b1', 'b2', 'b3']]);
    // Both s1 and s3 belong to b2, and the later one is taken.
    expect(shopSettingsStateService.getShowCaseIdByBrandId('b2')).toBe('s3');
    expect(shopSettingsStateService.getBrandIdByShowCaseId('s2')).toBe('b1');
    expect(shopSettingsStateService.getBrandIdByShowCaseId('other')).toBeNull();
  });
});
