import { TestBed } from '@angular/core/testing';
import { OrderType, OrderTypeCode } from '../../core/codes/order-type';
import { AppSettingsStateService } from '../app-settings/app-settings-state.service';
import { OrderTypeStateService } from '../order-type/order-type-state.service';
import { ShopSettingsDefaults } from '../shop-settings/shop-settings';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { YandexDeliveryService } from './yandex-delivery.service';

const courier = {
  id: 'courier',
  client_organization_brand_id: null,
  city_ids: [],
  delivery_time_option: 'nearest',
  delivery_calculation_services_id: 'ya',
};
const settings = {
  ...ShopSettingsDefaults,
  isSalepointAutodetecting: true,
  deliveryCalculationServices: [
    { id: 'ya', type: 2 },
    { id: 'own', type: 1 },
  ],
  showCases: [
    courier,
    { ...courier, id: 'any-time', delivery_time_option: 'choice_nearest_or_select' },
    { ...courier, id: 'own-courier', delivery_calculation_services_id: 'own' },
    { ...courier, id: 'no-service', delivery_calculation_services_id: null },
  ],
};

describe('YandexDeliveryService', () => {
  let yandexDeliveryService: YandexDeliveryService;
  beforeEach(() => {
    yandexDeliveryService = TestBed.inject(YandexDeliveryService);
    TestBed.inject(ShopSettingsStateService).updateState('settings', settings);
  });

  it.each([
    ['courier', true],
    ['any-time', false],
    ['own-courier', false],
    ['no-service', false],
    ['unknown', false],
  ])('decides by the showcase %s: %s', (showCaseId, enabled) => {
    yandexDeliveryService.$isYaDeliveryEnabled.set(!enabled);
    yandexDeliveryService.setIsYandexDeliveryEnable(showCaseId);
    expect(yandexDeliveryService.$isYaDeliveryEnabled()).toBe(enabled);
  });

  it('takes the only showcase of a shop whatever it is asked for', () => {
    TestBed.inject(AppSettingsStateService).setData({ product_showcases_type: 100 });
    yandexDeliveryService.setIsYandexDeliveryEnable('any-time');
    expect(yandexDeliveryService.$isYaDeliveryEnabled()).toBe(true);
  });

  it('matters for deliveries only', () => {
    const orderTypeStateService = TestBed.inject(OrderTypeStateService);
    yandexDeliveryService.$isYaDeliveryEnabled.set(true);
    orderTypeStateService.setType(new OrderType(OrderTypeCode.TAKE_AWAY));
    expect(yandexDeliveryService.getChangeTimeModeByOrderType()).toBe('interval');
    orderTypeStateService.setType(new OrderType(OrderTypeCode.DELIVERY));
    expect(yandexDeliveryService.getChangeTimeModeByOrderType()).toBe('yandex');
  });
});
