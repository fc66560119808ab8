/*
 * Drives the address list sheet through its rendered page, with the backend, the navigation and
 * the address choice mocked and the state of list and order left real. Each test opens the sheet,
 * taps buttons by their visible text, then reads the rows back or checks what the mocks received.
 * The mocks are shared and get their default answers anew before each test, so a test overrides
 * only what it is about.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import type { DeliveryAddress } from '../../core/api/records/sale-point';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { RequestDelayToken } from '../../core/start/tokens';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { ChooseAddressService } from '../choose-address/choose-address.service';
import { MapsScriptService } from '../maps/maps-script.service';
import { DeliveryAddressListModal } from './delivery-address-list.modal';

const home: DeliveryAddress = { id: 'home', city: 'Москва', street: 'Арбат', house: '1' };
const work: DeliveryAddress = { id: 'work', city: 'Москва', street: 'Лесная', house: '5' };

describe('DeliveryAddressListModal', () => {
  const shippingAddressList = vi.fn();
  const setDeliveryAddress = vi.fn<(address: DeliveryAddress) => Promise<boolean>>();
  const closeModal = vi.fn();
  const isOnTop = vi.fn<() => boolean>();
  const openDeliveryAddressAddModal = vi.fn();
  let sheet: ComponentFixture<DeliveryAddressListModal>;

  beforeEach(() => {
    // Drops recorded calls and prepared answers alike, so the defaults below have to be set after
    // it.
    vi.resetAllMocks();
    isOnTop.mockReturnValue(true);
    shippingAddressList.mockResolvedValue({ success: true, list: [home, work] });
    // The remembered address is the second of the list, so a mark on it can't come from simply
    // taking the first row.
    const chooseAddress = { getStoragePoint: () => work, setDeliveryAddress };
    TestBed.configureTestingModule({
      providers: [
        { provide: RequestDelayToken, useValue: 0 },
        { provide: AlertService, useValue: { error: vi.fn() } },
        { provide: ApiService, useValue: { shippingAddressList } },
        { provide: ChooseAddressService, useValue: chooseAddress },
        { provide: MapsScriptService, useValue: { $isReady: () => true } },
        { provide: NavigationService, useValue: { closeModal, isOnTop, openDeliveryAddressAddModal } },
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
      ],
    });
  });

  const find = (selector: string) => [
    ...(sheet.nativeElement as HTMLElement).querySelectorAll<HTMLElement>(selector),
  ];
  // Ends at the first row or at an empty state. The error page has to match the second selector
  // too, or the test of a failed load would wait here in vain.
  const open = async () => {
    sheet = TestBed.createComponent(DeliveryAddressListModal);
    sheet.componentRef.setInput('$selectMode', true);
    await vi.waitUntil(() => find('[role=radio], .empty-state').length > 0, PATIENCE);
  };
  const chosen = () => find('[aria-checked=true]').map(({ textContent }) => textContent.trim());
  // Takes the first button that contains the text, so part of an address is enough. The wait lets
  // the page catch up before a test reads it.
  const tap = async (text: string) => {
    find('button')
      .find(({ textContent }) => textContent.includes(text))!
      .click();
    await sheet.whenStable();
  };

  it('closes once the order goes to the tapped address, and else shows where it goes', async () => {
    await open();
    expect(chosen()).toEqual(['Москва, Лесная 5']);

    // After a refusal the mark is read from the order, not from the remembered address. Without
    // this line it would have no address to return to.
    TestBed.inject(OrderSalePointStateService).setDeliveryAddressId('work');
    // The tap marks home at once, and the refusal has to move the mark back to work.
    setDeliveryAddress.mockResolvedValueOnce(false);
    await tap('Арбат');
    expect(setDeliveryAddress).toHaveBeenCalledWith(home);
    expect(chosen()).toEqual(['Москва, Лесная 5']);
    expect(closeModal).not.toHaveBeenCalled();

    setDeliveryAddress.mockResolvedValueOnce(true);
    await tap('Арбат');
    // The count covers both taps, so it also proves that the refused one closed nothing.
    expect(closeModal).toHaveBeenCalledExactlyOnceWith(true);
  });

  it('leaves the form for a new address alone when a tapped one is applied under it', async () => {
    await open();
    // Taken out of the promise, so that the answer can come after another sheet has opened on top.
    let apply!: (isApplied: boolean) => void;
    setDeliveryAddress.mockReturnValue(new Promise((resolve) => (apply = resolve)));
    await tap('Арбат');
    // Has to change before the answer is given, because the sheet asks whether it is on top only
    // afterwards.
    isOnTop.mockReturnValue(false);
    apply(true);
    // A timer runs after the pending promise steps. Without this wait the check below would pass
    // before the sheet had reacted at all.
    await new Promise((resolve) => setTimeout(resolve));
    expect(closeModal).not.toHaveBeenCalled();
  });

  it.each([
    [0, false],
    [2, true],
    [3, true],
  ])('adds an address the way that setting %i wants, and shows it', async (add_address_type, isWithMap) => {
    TestBed.inject(AppSettingsStateService).setData({ add_address_type });
    shippingAddressList.mockResolvedValue({ success: true, list: [] });
    await open();
    expect(find('.empty-state')).toHaveLength(1);

    // The first form is left without an address, the second one saves it.
    openDeliveryAddressAddModal.mockResolvedValueOnce(undefined).mockResolvedValueOnce(true);
    await tap('Добавить адрес');
    expect(openDeliveryAddressAddModal).toHaveBeenCalledWith(isWithMap);
    // The one call is that of opening: a form left without saving causes no new load.
    expect(shippingAddressList).toHaveBeenCalledTimes(1);

    // Only from here on does the backend know the address, so its row can come only from a load
    // after the second form.
    shippingAddressList.mockResolvedValue({ success: true, list: [home] });
    await tap('Добавить адрес');
    await vi.waitFor(() => expect(find('[role=radio]')).toHaveLength(1), PATIENCE);
  });

  it('offers another try after a failure', async () => {
    // Fails once. The next try gets the default answer with two addresses.
    shippingAddressList.mockRejectedValueOnce({ error_description: 'Позже' });
    await open();
    // A failed load also leaves the list without entries, but must not be shown as a customer
    // without addresses.
    expect(find('.empty-state:not(app-error-page)')).toHaveLength(0);
    await tap('Попробовать снова');
    await vi.waitFor(() => expect(find('[role=radio]')).toHaveLength(2), PATIENCE);
  });
});
