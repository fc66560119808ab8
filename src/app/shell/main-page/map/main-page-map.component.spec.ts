/*
 * Tests the map of the main page with the outside script, the server, the position and the
 * navigation replaced by fakes. The component builds its map from the fake classes, and each
 * FakeMap puts itself into the shared maps array, through which the tests see marks, centre and
 * calls. Each test calls open, which creates the component and waits for marks, then changes a
 * subject, a signal or the page and looks at the outcome. The shared state is set back before each
 * test.
 */
import { inputBinding, signal } from '@angular/core';
import { ComponentFixture, TestBed } from '@angular/core/testing';
import { BehaviorSubject, Subject } from 'rxjs';
import { PATIENCE } from '../../../../testing/patience';
import { ApiService } from '../../../core/api/api.service';
import type { GeoPosition, SalePoint } from '../../../core/api/records/sale-point';
import { ClockService } from '../../../core/clock/clock.service';
import { NavigationService } from '../../../core/navigation/navigation.service';
import { AlertService } from '../../../core/overlay/alert.service';
import { RequestDelayToken } from '../../../core/start/tokens';
import { GeolocationService } from '../../../order-options/maps/geolocation.service';
import type { MapObject } from '../../../order-options/maps/maps-script';
import { MapsScriptService } from '../../../order-options/maps/maps-script.service';
import { OrderCartStateService } from '../../../state/order-cart/order-cart-state.service';
import { OrderSalePointStateService } from '../../../state/order-sale-point/order-sale-point-state.service';
import { ServerStateService } from '../../../state/server-state/server-state.service';
import { MainPageMapComponent } from './main-page-map.component';

/**
 * Gives all seven days one value: everyDay('12') is { sun: '12', mon: '12', … }.
 */
const everyDay = (value: string) =>
  Object.fromEntries(['sun', 'mon', 'tue', 'wed', 'thu', 'fri', 'sat'].map((day) => [day, value]));
/**
 * Runs past midnight, from 12:00 to 02:00. The clock below stands at one in the morning, so the
 * bar is open by hours that began the day before.
 */
const barHours = {
  in_work: everyDay('1'),
  time_start_hours: everyDay('12'),
  time_start_minutes: everyDay('00'),
  time_end_hours: everyDay('02'),
  time_end_minutes: everyDay('00'),
};
/**
 * The first place has latitude 0 and is expected in the list but not on the map. The other two
 * differ only in latitude, which makes their distances easy to compare.
 */
const points: SalePoint[] = [
  { id: '1', name: 'Кафе в терминале', latitude: 0, longitude: 37.6 },
  { id: '2', name: 'Кафе у парка', address_street: 'Садовая, 3', latitude: 55.77, longitude: 37.6 },
  {
    id: '3',
    name: 'Бар',
    short_description: 'Живая музыка',
    latitude: 55.755,
    longitude: 37.6,
    order_time: JSON.stringify(barHours),
    order_types_payment: { preorder: true, delivery: false, takeaway: true },
  },
];

/** Remembers what stands on the map, as the outside script would. */
class FakeMap {
  /**
   * A set, so that an object that was removed is really gone and its marks are no longer counted.
   */
  readonly objects = new Set<MapObject>();
  readonly geoObjects = {
    add: (object: MapObject) => this.objects.add(object),
    remove: (object: MapObject) => this.objects.delete(object),
  };
  readonly container = { fitToViewport: vi.fn() };
  readonly panTo = vi.fn();
  readonly destroy = vi.fn();

  constructor(
    _: HTMLElement,
    readonly state: { center: number[] },
  ) {
    // The component creates the map itself, so this is how a test gets hold of it.
    maps.push(this);
  }

  /**
   * Gathers the marks of the clusterers. An object without marks of its own, such as a lone
   * placemark, adds none.
   */
  get marks(): FakeMark[] {
    return [...this.objects].flatMap((object) => (object as unknown as { marks?: FakeMark[] }).marks ?? []);
  }
}

class FakeMark {
  tap!: () => void;
  /**
   * Takes a listener for whatever event and keeps the last one as tap, so that a test can press
   * the mark without an event object.
   */
  readonly events = { add: (_: string, listener: () => void) => (this.tap = listener) };

  constructor(
    readonly place: number[],
    readonly properties: { hintContent?: string },
  ) {}
}

class FakeClusterer {
  marks: FakeMark[] = [];
  /**
   * A second call replaces the marks of the first.
   */
  add(marks: FakeMark[]): void {
    this.marks = marks;
  }
}

/**
 * Stands below the class that uses it, which works because the constructor runs only when a test
 * opens the component.
 */
const maps: FakeMap[] = [];

describe('MainPageMapComponent', () => {
  const salePointList = vi.fn();
  const openSalePointFullInfoModal = vi.fn();
  const set = vi.fn();
  const position = new BehaviorSubject<GeoPosition | null>(null);
  const requestPosition = vi.fn();
  const updateMap = new Subject<boolean>();
  const $isCityChanged = signal(false);
  let fixture: ComponentFixture<MainPageMapComponent>;

  beforeEach(() => {
    vi.clearAllMocks();
    // Emptied in place, since FakeMap's constructor goes on pushing into this very array.
    maps.length = 0;
    position.next(null);
    $isCityChanged.set(false);
    // Set again each time: clearing a mock forgets its calls but keeps its answer, and the test
    // with two cities leaves another one behind.
    salePointList.mockResolvedValue({ success: true, sale_point_list: points });
    // No position by default. A test that wants one sends it through the subject.
    requestPosition.mockRejectedValue(new Error('refused'));
    const script = { Map: FakeMap, Placemark: FakeMark, Clusterer: FakeClusterer };
    TestBed.configureTestingModule({
      providers: [
        { provide: RequestDelayToken, useValue: 0 },
        { provide: ApiService, useValue: { salePointList } },
        { provide: AlertService, useValue: { error: vi.fn() } },
        { provide: ServerStateService, useValue: { set } },
        { provide: NavigationService, useValue: { openSalePointFullInfoModal } },
        { provide: GeolocationService, useValue: { position, requestPosition } },
        {
          provide: MapsScriptService,
          useValue: { script, load: async () => script, $isMissing: () => false },
        },
        { provide: ClockService, useValue: { now: () => new Date('2027-01-05T01:00').getTime() } },
      ],
    });
  });

  // Sets fixture at once and returns the wait for the first marks. A test can therefore look at
  // the page before the promise resolves, as the one with the failed load does.
  const open = () => {
    fixture = TestBed.createComponent(MainPageMapComponent, {
      bindings: [inputBinding('updateMainMap', $isCityChanged), inputBinding('updateMap', () => updateMap)],
    });
    return vi.waitFor(() => expect(maps[0]?.marks.length).toBeGreaterThan(0), PATIENCE);
  };
  const find = <Type extends Element>(selector: string) => [
    ...(fixture.nativeElement as HTMLElement).querySelectorAll<Type>(selector),
  ];
  const names = () => find('.name').map(({ textContent }) => textContent);

  it('begins at a place that can be seen, and puts the nearest first once it knows the customer’s', async () => {
    await open();
    // Without a position the centre is the first place that can stand on the map, here the second
    // of the list.
    expect(maps[0].state.center).toEqual([55.77, 37.6]);
    expect(names()).toEqual(['Кафе в терминале', 'Кафе у парка', 'Бар']);
    expect(maps[0].marks.map(({ properties }) => properties.hintContent)).toEqual(['Кафе у парка', 'Бар']);

    // From 55.75 the bar is 0.005 degrees away and the café by the park 0.02, while the place at
    // latitude 0 is farthest, so the order is turned round.
    position.next({ latitude: 55.75, longitude: 37.6, accuracy: 10 });
    await fixture.whenStable();
    expect(names()).toEqual(['Бар', 'Кафе у парка', 'Кафе в терминале']);
    expect(maps[0].panTo).toHaveBeenCalledWith([55.75, 37.6]);
    // The clusterer with the places, and the mark of the customer's own position.
    expect(maps[0].objects.size).toBe(2);
  });

  it('finds by name, street and description, and leaves every mark on the map', async () => {
    await open();
    const [field] = find<HTMLInputElement>('input');
    // Setting the value from code fires no event, so the input event is sent by hand.
    const search = async (text: string) => {
      field.value = text;
      field.dispatchEvent(new Event('input'));
      await fixture.whenStable();
      return names();
    };
    expect(await search('САДОВАЯ')).toEqual(['Кафе у парка']);
    expect(await search('музыка')).toEqual(['Бар']);
    expect(await search('пицца')).toEqual([]);
    expect(find('.empty-state')).toHaveLength(1);
    // The search narrows the list alone: the marks are drawn from all the points.
    expect(maps[0].marks).toHaveLength(2);
  });

  it('opens a place with the hours of this moment, by its entry as by its mark', async () => {
    await open();
    expect(find('.badges')[2].textContent).toMatch(/^\s*Предзаказ\s*Самовывоз\s*$/);
    find<HTMLElement>('.card')[2].click();
    // The bar is third in the list but second on the map, since the first place has no mark.
    maps[0].marks[1].tap();
    const [[byEntry], [byMark]] = openSalePointFullInfoModal.mock.calls as [{ salePointInfo: SalePoint }][];
    expect(byMark.salePointInfo).toEqual(byEntry.salePointInfo);
    expect(byEntry.salePointInfo).toMatchObject({
      id: '3',
      working_today: true,
      available_hours: true,
      working_time_today: {
        period: 'Открыто с 12:00 до 02:00',
        working_today: true,
        from: '12:00',
        till: '02:00',
      },
    });
  });

  it('shows the places of the city that was chosen, of all brands', async () => {
    const orderSalePointStateService = TestBed.inject(OrderSalePointStateService);
    // A brand is chosen beforehand to show that the load drops it while the cart is empty.
    orderSalePointStateService.setBrandId('rolls');
    orderSalePointStateService.setCityId('1');
    await open();
    expect(salePointList).toHaveBeenCalledWith({ city_id: '1' }, true);
    expect(set).toHaveBeenCalledWith({ brand_id: null });

    salePointList.mockResolvedValue({ success: true, sale_point_list: points.slice(2) });
    // A filled cart goes on being one brand's.
    TestBed.inject(OrderCartStateService).setCart({ count: 1, sum: 90, products: {} });
    orderSalePointStateService.setBrandId('rolls');
    // Forgets the call of the first load, so that the last check is about the second one alone.
    set.mockClear();
    orderSalePointStateService.setCityId('2');
    // This change makes the component load again, so the new city has to be set before it.
    $isCityChanged.set(true);
    await vi.waitFor(() => expect(maps[0].marks).toHaveLength(1), PATIENCE);
    expect(salePointList).toHaveBeenLastCalledWith({ city_id: '2' }, true);
    expect(names()).toEqual(['Бар']);
    expect(set).not.toHaveBeenCalled();
  });

  it('offers another try after a failed load', async () => {
    // Fails once. The next call gets the answer from beforeEach, so the second try succeeds.
    salePointList.mockRejectedValueOnce({ error_description: 'Позже' });
    // Not awaited yet: the marks it waits for come only after the button has been pressed.
    const opened = open();
    await vi.waitFor(() => expect(find('app-error-page button')).toHaveLength(1), PATIENCE);
    find<HTMLElement>('app-error-page button')[0].click();
    await opened;
    updateMap.next(true);
    expect(maps[0].container.fitToViewport).toHaveBeenCalled();
  });
});
