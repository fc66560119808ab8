/*
 * Drives the address sheet through its real fields and buttons, with only the backend, the
 * messages and the navigation replaced. Each test opens the sheet, types and taps by visible text,
 * then moves a fake clock past the saving pause and looks at what reached the backend. `open` has
 * to come first, since the other helpers search the sheet it creates.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { ApiService } from '../../core/api/api.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { ShopSettingsStateService } from '../../state/shop-settings/shop-settings-state.service';
import { ShopDeliveryAddressAddModal } from './shop-delivery-address-add.modal';

describe('ShopDeliveryAddressAddModal', () => {
  const api = { shippingAddressAdd: vi.fn(), iikoCityList: vi.fn(), iikoStreetList: vi.fn() };
  const error = vi.fn();
  const navigation = {
    closeModal: vi.fn(),
    setModalIsCanDismissValue: vi.fn(),
    setClickCanDismiss: vi.fn(),
  };
  let sheet: ComponentFixture<ShopDeliveryAddressAddModal>;

  beforeEach(() => {
    vi.resetAllMocks();
    // Has to happen before the sheet exists, so that the saving pause and the focus delays run on
    // the fake clock.
    vi.useFakeTimers();
    Element.prototype.scrollIntoView = vi.fn();
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { error } },
        { provide: ApiService, useValue: api },
        { provide: NavigationService, useValue: navigation },
      ],
    });
  });
  afterEach(() => vi.useRealTimers());

  // Gives a real array instead of a NodeList, so that `find`, `map` and `toEqual` work on it.
  const find = <Type extends HTMLElement>(selector: string) => [
    ...(sheet.nativeElement as HTMLElement).querySelectorAll<Type>(selector),
  ];
  // Long enough for answered promises and rendering, yet far below the 1000 ms saving pause, so
  // settling alone never sends an address.
  const settle = () => vi.advanceTimersByTimeAsync(50);
  const open = async (is_iiko_integration = false) => {
    const settings = { payment_types: {}, interval_settings: { interval_days: {} }, is_iiko_integration };
    // Set before the component is created, because the sheet reads the till setting once, while
    // its fields are initialized.
    TestBed.inject(ShopSettingsStateService).setSettings(settings);
    sheet = TestBed.createComponent(ShopDeliveryAddressAddModal);
    // Only elements within the document can take the focus, and the list fields open on focus.
    document.body.append(sheet.nativeElement as HTMLElement);
    await settle();
  };
  // Compares the whole label, and gives undefined when no such field is shown, which the tests
  // also use to prove absence.
  const field = (label: string) =>
    find<HTMLLabelElement>('label')
      .find(({ textContent }) => textContent.trim() === label)
      ?.querySelector('input');
  const type = async (label: string, text: string) => {
    const input = field(label)!;
    // The focus comes first, as with a real customer: a list field empties its text on focus and
    // would wipe out what was typed before.
    input.focus();
    input.value = text;
    input.dispatchEvent(new Event('input'));
    await settle();
  };
  const tap = async (text: string) => {
    find('button')
      .find(({ textContent }) => textContent.trim() === text)!
      .click();
    await settle();
  };

  it('names what is missing, and saves once what was typed, with capitals', async () => {
    await open();
    // The small first letter and the trailing blank are both meant to be gone in the saved
    // address.
    await type('Город', 'санкт-Петербург ');
    await type('Дом', '1');
    await tap('Сохранить');
    expect(error).toHaveBeenCalledWith('Укажите город, улицу и дом');
    // Street is the only required field left empty, so it alone may be marked.
    expect(find('[aria-invalid=true]')).toEqual([field('Улица')]);

    await type('Улица', 'проспект Мира');
    await type('Корпус', '2');
    await type('Строение', '3');
    // The taps are 50 ms apart, so each restarts the 1000 ms pause and only the last one leads to
    // a request.
    for (let press = 0; press < 3; press++) await tap('Сохранить');
    await vi.advanceTimersByTimeAsync(1000);
    expect(api.shippingAddressAdd).toHaveBeenCalledTimes(1);
    expect(api.shippingAddressAdd.mock.lastCall?.[0]).toMatchObject({
      city: 'Санкт-Петербург',
      street: 'Проспект Мира',
      house: '1',
      address_for_geocode: 'Санкт-Петербург, Проспект Мира 1к2с3',
    });
    expect(navigation.closeModal).toHaveBeenCalledWith(true);
  });

  it('keeps everything when the backend refuses', async () => {
    await open();
    const refusal = { error_description: 'Такого дома нет' };
    api.shippingAddressAdd.mockRejectedValueOnce(refusal);
    // A digit has no capital form, so the same text suits all three required fields.
    for (const label of ['Город', 'Улица', 'Дом']) await type(label, '7');
    await tap('Сохранить');
    await vi.advanceTimersByTimeAsync(1000);
    expect(error).toHaveBeenCalledWith(refusal);
    expect(navigation.closeModal).not.toHaveBeenCalled();
    expect(field('Дом')?.value).toBe('7');
  });

  it('takes city and street from the till’s lists as they stand there', async () => {
    // The small first letter of one city shows that names from the till aren't capitalized on
    // their way through the list.
    const cities = ['москва', 'Казань'].map((name) => ({ id: name, name }));
    api.iikoCityList.mockResolvedValue({ list: cities });
    let tellStreets!: (answer: object) => void;
    // The streets of the first city stay pending until the test releases them, while those of the
    // second arrive at once. That puts the answers in the wrong order.
    api.iikoStreetList
      .mockReturnValueOnce(new Promise((resolve) => (tellStreets = resolve)))
      .mockResolvedValueOnce({
        list: ['Баумана', 'ул. Большая Красная'].map((name) => ({ id: name, name })),
      });
    await open(true);

    await type('Выберите город', 'моск');
    await tap('москва');
    await type('Выберите город', '');
    await tap('Казань');
    // Late streets of the other city.
    tellStreets({ list: [{ id: 'a', name: 'Арбат' }] });
    await settle();
    // Two entries are the streets of the second city; the late single street of the first must not
    // have replaced them.
    expect(find('app-suggestion-list button').map(({ textContent }) => textContent)).toHaveLength(2);
    // The house is asked for only once a street has been chosen.
    expect(field('Дом')).toBeUndefined();

    // Matches the beginning of the third word, not of the whole name.
    await type('Выберите улицу', 'красн');
    await tap('ул. Большая Красная');
    await type('Дом', '3');
    await tap('Сохранить');
    await vi.advanceTimersByTimeAsync(1000);
    // The street keeps its small first letter, which typed text would have lost.
    expect(api.shippingAddressAdd.mock.lastCall?.[0]).toMatchObject({
      city: 'Казань',
      street: 'ул. Большая Красная',
      house: '3',
    });
  });
});
