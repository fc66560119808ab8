/*
 * Checks which payment type the service sets by itself and which one it leaves alone. Each case
 * first fills the shop settings through offer, then calls autoSetPaymentType and reads the result
 * from the cart state. The API and the server state are replaced by empty objects, so the state
 * services work on what the cases set up here.
 */
import { TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { OrderType } from '../../core/codes/order-type';
import { CartStateService } from '../../state/cart/cart-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { OrderTypeStateService } from '../../state/order-type/order-type-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { OrderParamsAndPageService } from './order-params-and-page.service';

describe('OrderParamsAndPageService', () => {
  let orderParamsAndPageService: OrderParamsAndPageService;
  let cartStateService: CartStateService;
  // Enables just the given codes: offer('100', '300') sets payment_types to 100 and 300, while the
  // tree below goes on naming all three.
  const offer = (...codes: string[]) =>
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: Object.fromEntries(codes.map((code) => [code, true])),
      order_and_payment_types_tree: {
        10: {
          payment_types_data: {
            100: { name: 'Наличными' },
            200: { name: 'Онлайн' },
            300: { name: 'Курьеру' },
          },
        },
      },
      interval_settings: { interval_days: {} },
    });

  beforeEach(() => {
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: {} },
        { provide: ServerStateService, useValue: {} },
      ],
    });
    orderParamsAndPageService = TestBed.inject(OrderParamsAndPageService);
    cartStateService = TestBed.inject(CartStateService);
    TestBed.inject(OrderTypeStateService).setType(new OrderType(OrderType.TYPE_DELIVERY));
  });

  // Each row holds the codes offered, the type expected and its name. The second code is taken
  // where there are several, a single one as it is, and an empty offer ends in no type and the
  // prompt to choose.
  it.each([
    [['100', '200'], '200', 'Онлайн'],
    [['100', '200', '300'], '200', 'Онлайн'],
    [['100', '300'], '300', 'Курьеру'],
    [['100'], '100', 'Наличными'],
    [[], '', 'Выбрать способ оплаты'],
  ])('proposes for %s to pay with "%s"', (offered, paymentType, name) => {
    offer(...offered);
    // The row without codes needs a place: while the address is empty the service returns early,
    // and 400 would stay.
    TestBed.inject(OrderSalePointStateService).setDeliveryAddressId('home');
    // No row offers 400, and it isn't marked as the customer's choice, so it has to be replaced
    // each time.
    cartStateService.setPaymentType('400');
    orderParamsAndPageService.autoSetPaymentType();
    expect([
      cartStateService.paymentType,
      orderParamsAndPageService.getTypePaymentName(cartStateService.paymentType),
    ]).toEqual([paymentType, name]);
  });

  it('leaves what the customer has chosen', () => {
    offer('100', '200');
    // Here 100 shows the difference: left to itself, the service would take 200, the second of the
    // two.
    cartStateService.setPaymentType('100', true);
    orderParamsAndPageService.autoSetPaymentType();
    expect(cartStateService.paymentType).toBe('100');
  });
});
