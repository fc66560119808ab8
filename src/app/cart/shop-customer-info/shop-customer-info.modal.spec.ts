/*
 * Runs the real modal with the real order, settings and validation state, and replaces only the
 * API, the navigation, the stored preferences and the request delay. Each test calls open(), which
 * resets the shared mocks, fills the state and creates the component, in that order. The tests
 * then type into the rendered fields, press the footer button, and check both the order's customer
 * and what was sent to the profile.
 */
import { TestBed } from '@angular/core/testing';
import { MemoryPreferences } from '../../../testing/memory-preferences';
import { PATIENCE } from '../../../testing/patience';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { PreferencesPlugin } from '../../core/platform/preferences.plugin';
import { RequestDelayToken } from '../../core/start/tokens';
import { ValidateService } from '../../core/validation/validate.service';
import { OrderParamsUserInfoStateService } from '../../state/order-params-user-info/order-params-user-info-state.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ShopCustomerInfoModal } from './shop-customer-info.modal';

describe('ShopCustomerInfoModal', () => {
  // Shared by all tests, so open() must reset them; otherwise calls from an earlier test would
  // count in a later one.
  const api = { buyerInfo: vi.fn(), buyerUpdate: vi.fn() };
  const closeModal = vi.fn();

  // By default the order has no name yet and a name is required, so the button starts disabled.
  async function open(name = '', isNameRequired = true) {
    api.buyerInfo.mockReset().mockResolvedValue({ id: '1', name: 'Анна', surname: 'Соколова' });
    api.buyerUpdate.mockReset();
    closeModal.mockReset();
    TestBed.configureTestingModule({
      providers: [
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: { closeModal } },
        { provide: PreferencesPlugin, useValue: new MemoryPreferences() },
        { provide: RequestDelayToken, useValue: 0 },
      ],
    });
    // Gives the validation a country to check numbers against; the mask has eleven digits with its
    // leading 7.
    TestBed.inject(ValidateService).setCountriesInfo([
      { code: 'RU', phone_code: '7', mask: '+7 (***) ***-**-**', name: 'Россия', image_url: '' },
    ]);
    TestBed.inject(ShopSettingsStateService).setSettings({
      payment_types: {},
      interval_settings: { interval_days: {} },
      customer_name_is_active: true,
      customer_name_is_required: isNameRequired,
      // Not shown, so it cannot be missing.
      customer_surname_is_required: true,
    });
    // Filled before the component is created, so the sheet opens with these values in its fields.
    const orderParamsUserInfoStateService = TestBed.inject(OrderParamsUserInfoStateService);
    orderParamsUserInfoStateService.setName(name);
    orderParamsUserInfoStateService.setPhone('79001112233');
    const sheet = TestBed.createComponent(ShopCustomerInfoModal);
    await sheet.whenStable();
    const host = sheet.nativeElement as HTMLElement;
    // Setting the value alone tells Angular nothing; the input event does. The wait lets the
    // filter, which is asynchronous, and the rendering finish.
    const write = async (selector: string, text: string) => {
      const field = host.querySelector<HTMLInputElement>(selector)!;
      field.value = text;
      field.dispatchEvent(new Event('input'));
      await sheet.whenStable();
    };
    // Waits first, so that a change made directly in the state has reached the field.
    const read = async (selector: string) => {
      await sheet.whenStable();
      return host.querySelector<HTMLInputElement>(selector)!.value;
    };
    const apply = host.querySelector<HTMLButtonElement>('footer button')!;
    return { customer: orderParamsUserInfoStateService, read, write, apply };
  }

  // The digit and the space before it are filtered out, so 'Инна 2' becomes 'Инна'. closeModal can
  // be checked right after the click, because save() reaches it without waiting for the profile,
  // whose request is only seen later.
  it('gives the order its name also when the profile refuses it', async () => {
    const { customer, write, apply } = await open();
    api.buyerUpdate.mockRejectedValue({ success: false });
    expect(apply.disabled).toBe(true);
    await write('[autocomplete=given-name]', 'Инна 2');
    apply.click();
    expect(closeModal).toHaveBeenCalledWith(true);
    expect([customer.getName(), customer.checkValidFullName()]).toEqual(['Инна', true]);
    await vi.waitFor(() => expect(api.buyerUpdate).toHaveBeenCalledWith({ name: 'Инна' }), PATIENCE);
  });

  // The first number has ten digits and is refused. The full one has eleven, and its leading 8 is
  // stored as 7. The name is unchanged, so there is nothing to send to the profile.
  it('takes a number as people write it, and leaves the profile alone for that', async () => {
    const { customer, write, apply } = await open('Анна');
    await write('[type=tel]', '8 (916) 123-45-6');
    expect(apply.disabled).toBe(true);
    await write('[type=tel]', '8 (916) 123-45-67');
    apply.click();
    expect(customer.getPhone()).toBe('79161234567');
    expect(api.buyerInfo).not.toHaveBeenCalled();
  });

  // An emptied field counts as written. Changing the number of persons touches the same state, and
  // the old name must not come back through that.
  it('keeps a name away that the customer has taken out', async () => {
    const { customer, read, write, apply } = await open('Анна', false);
    await write('[autocomplete=given-name]', '');
    customer.setPersons(2);
    expect(await read('[autocomplete=given-name]')).toBe('');
    apply.click();
    expect(customer.getName()).toBe('');
    await vi.waitFor(() => expect(api.buyerUpdate).toHaveBeenCalledWith({ name: '' }), PATIENCE);
  });

  // The name was never written, so the late one fills it; the phone was, so the late number is
  // ignored.
  it('fills in what comes after it has opened, and leaves what was written meanwhile', async () => {
    const { customer, read, write } = await open();
    await write('[type=tel]', '+7 (916) 123-45-67');
    customer.setName('Анна');
    customer.setPhone('79005556677');
    expect([await read('[autocomplete=given-name]'), await read('[type=tel]')]).toEqual([
      'Анна',
      '+7 (916) 123-45-67',
    ]);
  });
});
