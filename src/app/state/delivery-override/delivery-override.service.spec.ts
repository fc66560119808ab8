/*
 * Runs findDeliveryType with the real cart and shop settings states, while login, alerts,
 * navigation, the order service and the cart store are stubs. Most stubs append a name to the
 * shared steps list, so a test can check which side effects happened and in what order, and kept()
 * shows the state left behind. The customer's current type code is 20, which is the takeaway type:
 * 'cafe' therefore matches the order he has, and 'cakes' asks for a preorder.
 */
import { TestBed } from '@angular/core/testing';
import { AuthService } from '../../core/auth/auth.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import type { CartStore } from '../cart-store/cart-store';
import { CartStateService } from '../cart/cart-state.service';
import { ShopSettingsStateService } from '../shop-settings/shop-settings-state.service';
import { DeliveryOverrideFlagService } from './delivery-override-flag.service';
import { DeliveryOverrideService } from './delivery-override.service';

describe('DeliveryOverrideService', () => {
  const steps: string[] = [];
  // Builds a stub that records its name when it is called, not when it is built. The parameter
  // hides the outer answer, which the askUser stub reads for itself.
  const step = (name: string, answer?: unknown) => async () => {
    steps.push(name);
    return answer;
  };
  let flag: { isNeedOverride: boolean };
  let answer: string;
  let isCartEmpty: boolean;

  beforeEach(() => {
    steps.length = 0;
    // Tests change this very object later: the service reads the flag through a getter on each
    // call, so a change reaches an instance that already exists.
    flag = { isNeedOverride: true };
    isCartEmpty = false;
    TestBed.configureTestingModule({
      providers: [
        { provide: DeliveryOverrideFlagService, useValue: flag },
        { provide: AuthService, useValue: { suggestLoginIfUnlogged: () => Promise.resolve(true) } },
        {
          provide: AlertService,
          useValue: {
            askUser: () => step('ask')().then(() => answer),
            alert: (_: string, message: string) => step(message)(),
          },
        },
        {
          provide: NavigationService,
          useValue: {
            // The answer has to be exactly true, because openOrderParams takes anything else for a
            // sheet that was not confirmed.
            openOrderParamsModal: ({ orderType }: { orderType: { name: string } }) =>
              step(orderType.name, true)(),
          },
        },
      ],
    });
    const override = (takeaway: string[], preorder: string[]) => ({
      takeaway: { showcases: takeaway, type: 'time' },
      preorder: { showcases: preorder, type: 'interval' },
    });
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      delivery_type: 'time',
      delivery_payment_groups: [{ delivery_override: override(['cafe'], ['cakes']) }],
    });
  });

  const find = (showCaseId: string, action = 'shop') =>
    TestBed.inject(DeliveryOverrideService).findDeliveryType(
      showCaseId,
      action,
      20,
      { isCartEmpty: () => isCartEmpty, setBrandIdByShowCaseId: step('brand') },
      { clear: step('clear') } as unknown as CartStore,
    );
  const kept = () => [
    TestBed.inject(CartStateService).showCaseIdFromBtn,
    TestBed.inject(ShopSettingsStateService).$deliveryType(),
  ];

  // The refusal comes before the showcase id and the brand are set, and the delivery type read at
  // the start is put back, so 'time' is still there.
  it('leaves everything as it is when the customer goes on with his order', async () => {
    answer = 'cancel';
    expect(await find('cakes')).toBe(false);
    expect([steps, kept()]).toEqual([['ask'], ['', 'time']]);
  });

  // The order of steps counts: the cart is cleared only after the consent, and the brand is set
  // before the sheet opens. The type 'interval' comes from the preorder entry that lists 'cakes'.
  it('switches to the showcase once the customer wants a new order', async () => {
    answer = 'new';
    expect(await find('cakes')).toBe(true);
    expect([steps, kept()]).toEqual([
      ['ask', 'clear', 'brand', 'Предзаказ'],
      ['cakes', 'interval'],
    ]);
  });

  // For 'cafe' the codes are equal, so the cart and the brand are left alone and only the sheet
  // opens. With an empty cart 'cakes' skips both the question and the clearing, but still sets the
  // brand.
  it('asks nothing when the order can stay or there is none', async () => {
    expect(await find('cafe')).toBe(true);
    isCartEmpty = true;
    expect(await find('cakes')).toBe(true);
    expect(steps).toEqual(['Заказ в кафе', 'brand', 'Предзаказ']);
  });

  // The lookup throws for a showcase in neither list. Its message is shown to the customer, and
  // the sheet stays closed.
  it('says why a showcase cannot be ordered from', async () => {
    expect(await find('unknown')).toBe(false);
    expect(steps).toEqual(['Данная витрина не подключена ни к одному типу доставки']);
  });

  // Both calls return true before the login and the lookup, which is why even an unknown showcase
  // raises no alert.
  it('stays out of everything else', async () => {
    expect(await find('unknown', 'url_external')).toBe(true);
    flag.isNeedOverride = false;
    expect(await find('unknown')).toBe(true);
    expect(steps).toEqual([]);
  });
});
