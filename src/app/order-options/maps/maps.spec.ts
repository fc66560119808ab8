/*
 * Covers the helpers behind the map screens: the customer's position, distances and their texts,
 * sale points with their delivery areas, and the toggle between views. The services are the real
 * ones from the injector; only the device's geolocation is replaced, and only where a position is
 * asked for. Expected distances are worked out from the same earth radius that the code uses.
 */
import { inputBinding, outputBinding } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { firstValueFrom } from 'rxjs';
import type { SalePoint } from '../../core/api/records/sale-point';
import { GeolocationPlugin } from '../../core/platform/geolocation.plugin';
import { ButtonsToggleComponent } from './buttons-toggle.component';
import { GeolocationService } from './geolocation.service';
import { getDistanceInMeter } from './get-distance-in-meter';
import { GetDistanceTextPipe } from './get-distance-text.pipe';
import { SalePointUtilsService } from './sale-point-utils.service';
import { YandexMapsService } from './yandex-maps.service';

const kremlin = { latitude: 55.752, longitude: 37.6175 };

describe('the customer’s position', () => {
  const getCurrentPosition = vi.fn();
  // The mock is shared by the tests of this block, so answers and calls left by one are wiped
  // before the next.
  beforeEach(() => {
    getCurrentPosition.mockReset();
    TestBed.configureTestingModule({
      providers: [{ provide: GeolocationPlugin, useValue: { getCurrentPosition } }],
    });
  });

  it('is kept for every later screen, and by a failure not lost', async () => {
    const geolocationService = TestBed.inject(GeolocationService);
    expect(await firstValueFrom(geolocationService.position)).toBeNull();
    // The speed is there to be dropped: the caller gets this whole answer, while the shared
    // position holds just latitude, longitude and accuracy.
    const answer = { coords: { ...kremlin, accuracy: 20, speed: 1 }, timestamp: 1 };
    getCurrentPosition.mockResolvedValueOnce(answer);
    expect(await geolocationService.requestPosition()).toBe(answer);
    getCurrentPosition.mockRejectedValueOnce(new Error('User denied Geolocation'));
    await expect(geolocationService.requestPosition(500)).rejects.toThrow(
      '[GeolocationService]: User denied Geolocation',
    );
    expect(getCurrentPosition).toHaveBeenLastCalledWith({ timeout: 500, maximumAge: 60_000 });
    // The refusal in between has not replaced the position of the first request.
    expect(await firstValueFrom(geolocationService.position)).toEqual({ ...kremlin, accuracy: 20 });
  });

  it('is said to be on its way only when that takes a while, and no longer once it was refused', async () => {
    vi.useFakeTimers();
    const yandexMapsService = TestBed.inject(YandexMapsService);
    // Refuses after one second of fake time, which leaves room to look at the flag before, during
    // and after the wait.
    getCurrentPosition.mockImplementation(
      () => new Promise((_, refuse) => setTimeout(() => refuse(new Error('refused')), 1000)),
    );
    yandexMapsService.updatePosition();
    expect(yandexMapsService.gettingLocation).toBe(false);
    // At 60 ms the request is still open and the flag is up; right after the call it was not, so a
    // quick answer would show no notice.
    await vi.advanceTimersByTimeAsync(60);
    expect(yandexMapsService.gettingLocation).toBe(true);
    await vi.advanceTimersByTimeAsync(1000);
    expect(yandexMapsService.gettingLocation).toBe(false);
    vi.useRealTimers();
  });
});

describe('distances', () => {
  it('are right for neighbours and for the other side of the earth', () => {
    expect(getDistanceInMeter(kremlin, kremlin)).toBe(0);
    const north = { ...kremlin, latitude: kremlin.latitude + 1 };
    // One degree along a meridian is the radius times π / 180, about 111,226 metres.
    expect(getDistanceInMeter(kremlin, north)).toBeCloseTo((Math.PI * 6372795) / 180, 3);
    // These two points lie exactly opposite each other, so the way is half the circumference,
    // about 20,021 kilometres.
    expect(getDistanceInMeter({ latitude: 1, longitude: 0 }, { latitude: -1, longitude: 180 })).toBeCloseTo(
      Math.PI * 6372795,
      0,
    );
  });

  // The rows sit at the edges of the rounding: 299.5 is still below 300 and rounds to 300 metres,
  // while 4950 gives 49.5 hundreds, rounded to 50, and so reads 5 and not 4.9.
  it.each([
    [0, '0 м'],
    [299.5, '300 м'],
    [300, '0.3 км'],
    [1000, '1 км'],
    [4949, '4.9 км'],
    [4950, '5 км'],
    [12_400, '12 км'],
  ])('of %i metres read %s', (distance, text) => {
    // The pipe injects its texts in a field, so it can only be constructed inside an injection
    // context.
    expect(TestBed.runInInjectionContext(() => new GetDistanceTextPipe()).transform(distance)).toBe(text);
  });
});

describe('sale points', () => {
  const point = (name: string, place: Partial<SalePoint> = {}): SalePoint => ({ id: name, name, ...place });

  it('come nearest first, and those without a place last', () => {
    // A latitude of 0 counts as no place, even with a longitude beside it.
    const points = [
      point('nowhere'),
      point('zero', { latitude: 0, longitude: 37.6 }),
      point('far', { latitude: 55.77, longitude: 37.6175 }),
      point('near', { latitude: 55.7547, longitude: 37.6175 }),
    ];
    const salePointUtilsService = TestBed.inject(SalePointUtilsService);
    // Without a position of the customer the order stays as it was.
    salePointUtilsService.reorderByDistance(null, points);
    expect(points[0].name).toBe('nowhere');
    salePointUtilsService.reorderByDistance(kremlin, points);
    // The given array itself is sorted, and the two without a place keep their order among
    // themselves.
    expect(points.map(({ name }) => name)).toEqual(['near', 'far', 'nowhere', 'zero']);
    // 0.0027 degrees of latitude are about 300 metres; the precision of -1 allows a difference of
    // up to 5.
    expect(points[0].distance).toBeCloseTo(300, -1);
  });

  it('are found by name and street, whatever the case', () => {
    const points = [point('Арбат'), point('Кафе', { address_street: 'Старый Арбат, 5' }), point('Сквер')];
    const salePointUtilsService = TestBed.inject(SalePointUtilsService);
    expect(salePointUtilsService.getSearchListToFilter(points, 'АРБАТ')).toEqual(points.slice(0, 2));
    // An empty search filters nothing out.
    expect(salePointUtilsService.getSearchListToFilter(points, '')).toEqual(points);
  });

  it('have a middle when they have places', () => {
    const salePointUtilsService = TestBed.inject(SalePointUtilsService);
    // The text names the longitude first. The entry with one number and the missing one are left
    // out, so the middle lies between 55.7 and 55.9, and between 37.6 and 37.8.
    const places = ['(37.6,55.7)', '(37.8,55.9)', '(37.6)', undefined];
    const center = salePointUtilsService.getCenterBySalePointList(
      places.map((address_coord) => point('', { address_coord })),
    );
    expect(center?.latitude).toBeCloseTo(55.8);
    expect(center?.longitude).toBeCloseTo(37.7);
    expect(salePointUtilsService.getCenterBySalePointList([point('')])).toBeNull();
  });

  it('deliver into areas that come as text or as lists, and one broken text spoils no others', () => {
    const yandexMapsService = TestBed.inject(YandexMapsService);
    // The second point has a latitude of 0 and is missing from the expected result.
    const ring = [kremlin, { latitude: 0, longitude: 37 }];
    const prepared = [[[kremlin.latitude, kremlin.longitude]]];
    // The text is encoded twice, so parsing it once would give just another string.
    expect(yandexMapsService.prepareDeliveryZones(JSON.stringify(JSON.stringify(ring)))).toEqual(prepared);
    expect(yandexMapsService.prepareDeliveryZones([ring])).toEqual(prepared);
    // Text that cannot be parsed becomes an area without points instead of an error.
    expect(yandexMapsService.prepareDeliveryZones('none')).toEqual([[]]);
  });
});

it('lets a choice be taken back only where none is needed', async () => {
  const chosen = vi.fn();
  for (const required of [true, false]) {
    const toggle = TestBed.createComponent(ButtonsToggleComponent, {
      bindings: [
        inputBinding('options', () => [{ value: 'map', icon: 'location-outline' }, { value: 'info' }]),
        inputBinding('value', () => 'map'),
        inputBinding('required', () => required),
        outputBinding('changeEvent', chosen),
      ],
    });
    // The buttons are drawn from the bound options, so there is nothing to click before the first
    // rendering is done.
    await toggle.whenStable();
    (toggle.nativeElement as HTMLElement).querySelector<HTMLElement>('[aria-pressed="true"]')!.click();
  }
  // The bound value stays 'map' throughout, so both clicks hit the pressed button: the required
  // toggle repeats its value, the other one gives null.
  expect(chosen.mock.calls).toEqual([['map'], [null]]);
});
