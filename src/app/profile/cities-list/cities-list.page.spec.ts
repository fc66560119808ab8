/*
 * Tests the choice of a city through the rendered buttons, with the backend side replaced by mocks
 * and the address and order state kept real. Each test of the suite starts in city '1' with a last
 * address stored for both cities, so it can tell whose address was forgotten. The mocked cart
 * store writes the city into the real OrderSalePointStateService, as the page's later steps read
 * it from there. A separate test at the end opens the page in a real Ionic modal, because the
 * guard against closing exists only there.
 */
import { signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular/provide';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { MODAL_REGISTRY } from '../../core/navigation/modal-registry';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { ChooseAddressService } from '../../order-options/choose-address/choose-address.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { MainMenuService } from '../../state/menus/main-menu.service';
import { OrderCartStateService } from '../../state/order-cart/order-cart-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ServerStateService } from '../../state/server-state/server-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { CitiesListPage } from './cities-list.page';

describe('CitiesListPage', () => {
  const cities = [
    { id: '1', name: 'Москва' },
    { id: '2', name: 'Казань' },
  ];
  const closeModal = vi.fn();
  const confirm = vi.fn();
  const error = vi.fn();
  const callApiMainMenu = vi.fn();
  const clear = vi.fn();
  const setCityId = vi.fn();
  let orderSalePointStateService: OrderSalePointStateService;
  let chooseAddressService: ChooseAddressService;
  let page: HTMLElement;

  beforeEach(async () => {
    // Leaves the mocks returning undefined, so confirm counts as a refusal unless a test says
    // otherwise, and setCityId needs its implementation anew each time.
    vi.resetAllMocks();
    setCityId.mockImplementation(async (cityId: string) => orderSalePointStateService.setCityId(cityId));
    const cartStore = {
      // A getter, so that the name follows the city chosen during the test.
      get cityName() {
        return cities.find(({ id }) => id === orderSalePointStateService.cityId)?.name;
      },
      setCityId,
      clear,
    };
    // createComponent does not fire Ionic's ionViewWillEnter, so trackSelectedCity is the one
    // metrica method needed here.
    TestBed.configureTestingModule({
      providers: [
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        { provide: AlertService, useValue: { confirm, error } },
        { provide: NavigationService, useValue: { closeModal } },
        { provide: MetricaService, useValue: { trackSelectedCity: vi.fn() } },
        { provide: MainMenuService, useValue: { callApiMainMenu } },
        { provide: ShopSettingsStateService, useValue: { $settings: signal({ cities }) } },
        { provide: CartStore, useValue: cartStore },
        { provide: ApiService, useValue: {} },
        { provide: ServerStateService, useValue: {} },
      ],
    });
    orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    chooseAddressService = TestBed.inject(ChooseAddressService);
    // Addresses are stored under the current city, hence the switch before each write.
    for (const { id } of cities) {
      orderSalePointStateService.setCityId(id);
      chooseAddressService.setStoragePoint('lastDeliveryAddresses', { id: `address in ${id}` });
    }
    // Has to come before the component is created, which reads the current city in its field
    // initialisers.
    orderSalePointStateService.setCityId('1');
    const sheet = TestBed.createComponent(CitiesListPage);
    await sheet.whenStable();
    page = sheet.nativeElement as HTMLElement;
  });

  // Marks the city with this name, if one is given, and presses the last button, which confirms.
  // Without a name no button text equals undefined, so the mark stays where it is.
  async function choose(name?: string): Promise<void> {
    const buttons = [...page.querySelectorAll('button')];
    buttons.find(({ textContent }) => textContent.trim() === name)?.click();
    buttons.at(-1)!.click();
    // A turn of the event loop lets the chain of promises behind the click run to its end.
    await new Promise((resolve) => setTimeout(resolve));
  }

  it('forgets the last address of the city that is left, and of no other', async () => {
    await choose('Казань');
    expect(closeModal).toHaveBeenCalled();
    expect(chooseAddressService.getStoragePoint('lastDeliveryAddresses')).toEqual({ id: 'address in 2' });
    // Back to the city that was left, since an address can be read only under its own city.
    orderSalePointStateService.setCityId('1');
    expect(chooseAddressService.getStoragePoint('lastDeliveryAddresses')).toBeNull();
  });

  it('starts a new order even in the same city, but remembers its address', async () => {
    await choose();
    // The cart is cleared even though '1' was confirmed again, while the places are forgotten only
    // when the id differs.
    expect(clear).toHaveBeenCalledWith(false);
    expect(chooseAddressService.getStoragePoint('lastDeliveryAddresses')).toEqual({ id: 'address in 1' });
  });

  it('asks before it empties the cart, also where the city stays the same', async () => {
    // Set after the page is rendered: the count is read at the press, not at creation.
    TestBed.inject(OrderCartStateService).setCart({ count: 2, sum: 500, products: {} });
    await choose();
    expect(confirm).toHaveBeenCalled();
    expect(clear).not.toHaveBeenCalled();
    expect(closeModal).not.toHaveBeenCalled();
    // The first press got undefined from confirm and changed nothing; the second one gets a yes
    // and goes through.
    confirm.mockResolvedValue(true);
    await choose();
    expect(clear).toHaveBeenCalledWith(false);
  });

  it('tells when the backend has not taken the city, and leaves no order of the old one beside it', async () => {
    // The page logs each failure, which would otherwise clutter the test output.
    vi.spyOn(console, 'error').mockReturnValue();
    const failure = { error_description: 'Нет связи' };
    setCityId.mockRejectedValueOnce(failure);
    await choose('Казань');
    // Holds because the clearing starts together with setCityId and does not wait for it to
    // succeed.
    expect(clear).toHaveBeenCalledWith(false);
    expect(error).toHaveBeenCalledWith(failure);
  });

  it('stays until the menus of the city are there', async () => {
    vi.spyOn(console, 'error').mockReturnValue();
    callApiMainMenu.mockRejectedValueOnce({ error_description: 'Попробуйте позже' });
    await choose('Казань');
    expect(closeModal).not.toHaveBeenCalled();
    // The mark is still on '2' after the failure, so pressing again is enough to fetch the menus
    // once more.
    await choose();
    expect(callApiMainMenu).toHaveBeenLastCalledWith('2', true);
    expect(closeModal).toHaveBeenCalled();
  });
});

// The NavigationService is the real one here and finds the page through MODAL_REGISTRY. Services
// given as empty objects are merely injected, never called, on this path.
it('cannot be closed before a city is chosen', async () => {
  TestBed.configureTestingModule({
    providers: [
      provideIonicAngular({ useSetInputAPI: true, animated: false }),
      { provide: CartStore, useValue: {} },
      { provide: ChooseAddressService, useValue: {} },
      { provide: MainMenuService, useValue: {} },
      { provide: ShopSettingsStateService, useValue: { $settings: signal({ cities: [] }) } },
      { provide: MetricaService, useValue: { trackOpenCityModal: vi.fn() } },
      { provide: MODAL_REGISTRY, useValue: { CitiesListPage: async () => CitiesListPage } },
    ],
  });
  const navigationService = TestBed.inject(NavigationService);
  void navigationService.openCitiesListModal();
  // The opening is not awaited, so this waits until Ionic has put the modal on show.
  const sheet = await vi.waitUntil(() => document.querySelector('ion-modal.show-modal'), PATIENCE);
  await navigationService.closeModal();
  expect(sheet.isConnected).toBe(true);
  // The guard asks for the city at each attempt to close, so setting it is enough and the page
  // need not be opened again.
  TestBed.inject(OrderSalePointStateService).setCityId('1');
  await navigationService.closeModal();
  expect(sheet.isConnected).toBe(false);
});
