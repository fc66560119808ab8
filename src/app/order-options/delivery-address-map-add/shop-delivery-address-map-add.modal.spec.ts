/*
 * Runs the sheet for a new address with its real map, search and zone services, over a map script
 * that the tests control. A geocoding question stays open until a test answers it by its key,
 * which lets answers come late or in the wrong order. The map reports the shared centre and zoom,
 * and a move is played by changing the centre and calling the listener that the map component has
 * registered. Timers are fake, so the opening delay passes only when a helper advances them.
 */
import { type ComponentFixture, TestBed } from '@angular/core/testing';
import { BehaviorSubject } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import type { GeoPosition, SalePoint } from '../../core/api/records/sale-point';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { CartStore } from '../../state/cart-store/cart-store';
import { OrderSalePointStateService } from '../../state/order-sale-point/order-sale-point-state.service';
import { GeolocationService } from '../maps/geolocation.service';
import type { AreaGeometry, AreaOptions, BalloonProperties, MapCoordinates } from '../maps/maps-script';
import { MapsScriptService } from '../maps/maps-script.service';
import { ShopDeliveryAddressMapAddModal } from './shop-delivery-address-map-add.modal';

/**
 * The size is half a side in degrees: around latitude 55.75 the corners lie at 55.74 and 55.76.
 */
const square = (middle: MapCoordinates, size = 0.01) =>
  [
    [-1, -1],
    [1, -1],
    [1, 1],
    [-1, 1],
  ].map(([y, x]) => ({ latitude: middle[0] + y * size, longitude: middle[1] + x * size }));
/**
 * Encoded twice: the outer text holds a string that is itself JSON.
 */
const zone = (middle: MapCoordinates) => JSON.stringify(JSON.stringify(square(middle)));
const arbat: MapCoordinates = [55.75, 37.59];
const park: MapCoordinates = [55.9, 37.9];
/**
 * Keyed by the request as text, so a place such as "55.75,37.59" and typed words share one table.
 * The words "Арбат 12" lead to 12к3 on purpose, a house that was not typed.
 */
const houses = new Map([
  [String(arbat), ['Арбат', '12к3']],
  ['Арбат 12', ['Арбат', '12к3']],
  ['Москва, Арбат, 12к3', ['Арбат', '12к3']],
  [String(park), ['Парковая', '1']],
]);

describe('ShopDeliveryAddressMapAddModal', () => {
  const api = { shippingAddressAdd: vi.fn(), salePointList: vi.fn(), selfSalePointList: vi.fn() };
  const alertError = vi.fn();
  const closeModal = vi.fn();
  // Hands its latest value to each new subscriber, so a position can be known before the sheet
  // opens.
  const position = new BehaviorSubject<GeoPosition | null>(null);
  /** What the map script has been asked for and has not answered yet. */
  let questions: Map<string, () => Promise<void>>;
  // The areas that were added to the map, in their order.
  let areas: { properties: BalloonProperties; look: AreaOptions }[];
  let sheet: ComponentFixture<ShopDeliveryAddressMapAddModal>;
  // Set when the map is ready, so a test can move the map only after opening the sheet.
  let endMove: () => void;
  let center: MapCoordinates;
  let zoom: number;
  const panTo = vi.fn();
  const setCenter = vi.fn();

  const script = {
    Map: class {
      /**
       * Keeps the latest listener, whatever event it is for.
       */
      events = { add: (_: string, listener: () => void) => (endMove = listener) };
      geoObjects = { add: () => undefined, remove: () => undefined };
      /**
       * Reads the variable at the moment of the call, so a test can move the map after it was
       * created.
       */
      getCenter = () => center;
      getZoom = () => zoom;
      panTo = panTo;
      setCenter = setCenter;
      destroy = () => undefined;
    },
    Placemark: class {},
    GeoObject: class {
      constructor(
        { properties }: { geometry: AreaGeometry; properties: BalloonProperties },
        look: AreaOptions,
      ) {
        areas.push({ properties, look });
      }
    },
    suggest: async () => [{ value: 'Москва, Арбат, 12к3' }],
    geocode: (request: string | MapCoordinates) =>
      new Promise((resolve) => {
        // A request that is not in the table gets an answer without a place, which differs from no
        // answer at all.
        const [street, house] = houses.get(String(request)) ?? [];
        const found = street && {
          geometry: { getCoordinates: () => (street === 'Арбат' ? arbat : park) },
          getAddressLine: () => `Россия, Москва, ${street}, ${house}`,
          getLocalities: () => ['Москва'],
          getThoroughfare: () => street,
          getPremiseNumber: () => house,
        };
        // Answering also lets the code behind the promise run, so a test can check the page right
        // after it. The same request asked again replaces the earlier entry.
        questions.set(String(request), async () => {
          resolve({ geoObjects: { get: () => found } });
          await settle();
        });
      }),
  };

  beforeEach(() => {
    vi.resetAllMocks();
    vi.useFakeTimers();
    Element.prototype.scrollIntoView = vi.fn();
    questions = new Map();
    areas = [];
    center = arbat;
    zoom = 15;
    // The subject outlives a test, and a position left in it would lead the next sheet's map
    // there.
    position.next(null);
    api.salePointList.mockResolvedValue({ sale_point_list: [] });
    // Asking the device fails, so a position comes only from a test that sends one.
    const requestPosition = () => Promise.reject(new Error('refused'));
    const lock = { setModalIsCanDismissValue: vi.fn(), setClickCanDismiss: vi.fn() };
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { error: alertError } },
        { provide: ApiService, useValue: api },
        { provide: CartStore, useValue: { cityName: null } },
        { provide: GeolocationService, useValue: { position, requestPosition } },
        { provide: MapsScriptService, useValue: { script, load: async () => script } },
        { provide: NavigationService, useValue: { closeModal, ...lock } },
      ],
    });
    // With this setting a shop's whole zone is drawn in the common colour, which the last test
    // counts on.
    TestBed.inject(AppSettingsStateService).setData({ add_address_type: 2 });
  });
  afterEach(() => vi.useRealTimers());

  // Advances the clock a little and lets pending promises run. It answers no geocoding question.
  const settle = () => vi.advanceTimersByTimeAsync(50);
  const find = <Type extends HTMLElement>(selector: string) =>
    (sheet.nativeElement as HTMLElement).querySelector<Type>(selector)!;
  const open = async () => {
    sheet = TestBed.createComponent(ShopDeliveryAddressMapAddModal);
    // An element takes the focus only when it is part of the document.
    document.body.append(sheet.nativeElement as HTMLElement);
    // Longer than the 400 milliseconds that the map component waits before it shows the map.
    await vi.advanceTimersByTimeAsync(500);
  };
  const moveTo = async (place: MapCoordinates) => {
    // Comes before the listener is called, because that reads the centre at once.
    center = place;
    endMove();
    await settle();
  };
  const address = () => find<HTMLTextAreaElement>('textarea').value;
  const notice = () => find('[role=status]').textContent;
  const type = async (text: string) => {
    const field = find<HTMLTextAreaElement>('textarea');
    field.focus();
    field.value = text;
    // Assigning a value sends no event, so the form would not notice the text without this.
    field.dispatchEvent(new Event('input'));
    await settle();
  };
  const save = async () => {
    find('footer button').click();
    await settle();
  };

  it('saves the house under the pin, and of two moves the last, whichever answer comes first', async () => {
    await open();
    expect(notice()).toBe('Найдите свой дом на карте или впишите адрес');
    await moveTo(park);
    await moveTo(arbat);
    // The later move is answered first. The older answer that follows must not replace its house.
    await questions.get(String(arbat))!();
    await questions.get(String(park))!();
    expect(address()).toBe('Россия, Москва, Арбат, 12к3');
    await save();
    // The number 12к3 is sent in parts, and the fields left blank go as empty strings.
    expect(api.shippingAddressAdd).toHaveBeenCalledExactlyOnceWith({
      city: 'Москва',
      street: 'Арбат',
      house: '12',
      bld: '3',
      str: '',
      apartment: '',
      porch: '',
      level: '',
      door_phone: '',
      address_for_geocode: 'Россия, Москва, Арбат, 12к3',
    });
    expect(closeModal).toHaveBeenCalledWith(true);
  });

  it('looks up what was only typed, and shows another house before it is saved', async () => {
    await open();
    await moveTo(park);
    // Typing has to drop the search for the park, which is still without an answer.
    await type('Арбат 12');
    // The place that the map still shows is no longer meant.
    await questions.get(String(park))!();
    expect(address()).toBe('Арбат 12');
    // The words have no coordinates yet, so saving first looks them up and waits for the answer.
    await save();
    await questions.get('Арбат 12')!();
    // The search has turned 12 into 12к3. The customer has to see that house before it is sent.
    expect(api.shippingAddressAdd).not.toHaveBeenCalled();
    expect(address()).toBe('Россия, Москва, Арбат, 12к3');
    expect(notice()).toBe('Проверьте, тот ли это дом, и сохраните');
    // The map is led to the house that was found, here at zoom 15. Further arguments are not
    // compared.
    expect(setCenter.mock.lastCall?.slice(0, 2)).toEqual([arbat, 15]);
    // The second tap confirms the house that is now shown, and sends it.
    await save();
    expect(api.shippingAddressAdd.mock.lastCall?.[0]).toMatchObject({ street: 'Арбат', bld: '3' });
  });

  it('saves nothing that cannot be found', async () => {
    await open();
    await type('Нигде 5');
    await save();
    // The answer arrives but holds no place. The typed words stay in the field, to be corrected.
    await questions.get('Нигде 5')!();
    expect(alertError).toHaveBeenCalledWith('Укажите город, улицу и дом');
    expect(address()).toBe('Нигде 5');
    expect(api.shippingAddressAdd).not.toHaveBeenCalled();
  });

  it('goes on suggesting when the map was moved in between', async () => {
    await open();
    await type('арб');
    // Moving the map ends the typing, which closes the suggestions. The next letters have to open
    // them again.
    await moveTo(park);
    expect(find('app-suggestion-list')).toBeNull();
    await type('арба');
    expect(find('app-suggestion-list')).not.toBeNull();
  });

  it('does not leave the chosen house for a position that is found late', async () => {
    await open();
    await type('арб');
    find('app-suggestion-list button').click();
    await questions.get('Москва, Арбат, 12к3')!();
    // Comes after the customer has chosen a house, so it must neither move the map nor start a
    // search.
    position.next({ latitude: park[0], longitude: park[1], accuracy: 20 });
    await settle();
    // Compares all calls of the test: the only one led to the chosen house.
    expect(setCenter.mock.calls.map(([place]) => place as MapCoordinates)).toEqual([arbat]);
  });

  it('keeps the house that the customer has typed his flat for when his position is found anew', async () => {
    const stayAt = ([latitude, longitude]: MapCoordinates) =>
      position.next({ latitude, longitude, accuracy: 20 });
    // Sent before opening, so the sheet starts at this position and looks up its house without a
    // move.
    stayAt(arbat);
    await open();
    await questions.get(String(arbat))!();
    const flat = find<HTMLInputElement>('app-address-fields input');
    flat.value = '7';
    flat.dispatchEvent(new Event('input'));
    stayAt(park);
    // Ideally this was never asked, hence the optional call. If it was, the answer is given, so
    // that a wrongly replaced address would show.
    await questions.get(String(park))?.();
    expect(address()).toBe('Россия, Москва, Арбат, 12к3');
  });

  it.each([
    [15, 'counts a small move as the house next door'],
    [9, 'takes a small move back where the whole town is shown'],
  ])('at zoom %i %s', async (shown, _) => {
    await open();
    await type('арб');
    find('app-suggestion-list button').click();
    await questions.get('Москва, Арбат, 12к3')!();
    // Set before the step is worked out, since eight pixels are about 0.00034 degrees at zoom 15
    // but 0.022 at zoom 9. Eight lies between the 2 pixels taken for rounding and the 16 that
    // count as a brush, so only the zoom decides.
    zoom = shown;
    // Eight pixels to the east.
    const nextDoor: MapCoordinates = [arbat[0], arbat[1] + (8 * 360) / (256 * 2 ** zoom)];
    await moveTo(nextDoor);
    // The map goes back to the pin, which still stands on the chosen house, and no search starts
    // for the other place.
    expect(panTo.mock.calls).toEqual(shown === 9 ? [[arbat]] : []);
    expect(questions.has(String(nextDoor))).toBe(shown === 15);
  });

  it('tells the region as well where the backend knows several cities of the name', async () => {
    const error_description = 'Не удалось определить координаты по указанному адресу';
    const refusal = { success: false, error_description };
    // The first refusal leads to a second request with a wider city. Only the refusal of that one
    // is shown, hence two requests but one alert.
    api.shippingAddressAdd.mockRejectedValueOnce(refusal).mockRejectedValueOnce(refusal);
    await open();
    await moveTo(arbat);
    await questions.get(String(arbat))!();
    await save();
    expect(api.shippingAddressAdd).toHaveBeenCalledTimes(2);
    expect(api.shippingAddressAdd.mock.lastCall?.[0]).toMatchObject({ city: 'Россия,  Москва' });
    expect(alertError).toHaveBeenCalledExactlyOnceWith(error_description);
    expect(closeModal).not.toHaveBeenCalled();
  });

  it('draws the zones of the chosen brand, and common ones once', async () => {
    const cafe = { id: 'cafe', name: 'Кафе<img src=x onerror=alert(1)>', delivery_zone: zone(arbat) };
    // The bar shares the zone of the cafe, and the kiosk has none.
    const list: SalePoint[] = [cafe, { ...cafe, id: 'bar', name: 'Бар' }, { id: 'kiosk', name: 'Киоск' }];
    api.selfSalePointList.mockResolvedValue({ sale_point_list: list });
    // Set before opening, because the brand is read as soon as the map is ready.
    TestBed.inject(OrderSalePointStateService).setBrandId('brand');
    await open();
    // The cafe is painted, the bar is added unseen over the same zone, and the kiosk adds nothing:
    // two areas for three shops.
    expect(areas.map(({ look }) => look.opacity)).toEqual([0.5, 0]);
    expect(areas[0].properties.balloonContentBody).not.toContain('onerror');
  });
});
