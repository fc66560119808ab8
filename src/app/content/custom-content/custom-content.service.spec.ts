/*
 * Checks how `CustomContentService` fits pictures and players to the screen and how it builds the
 * link for a taxi. The window's settings, a screen 375 wide, the position and the navigation are
 * faked, so the expected addresses can be worked out by hand.
 */
import { TestBed } from '@angular/core/testing';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { GeolocationService } from '../../order-options/maps/geolocation.service';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { CustomContentService } from './custom-content.service';

describe('CustomContentService', () => {
  const alert = vi.fn();
  const doAction = vi.fn();
  const requestPosition = vi.fn();
  let customContentService: CustomContentService;

  beforeEach(() => {
    // The fakes are shared by the tests, so calls counted in one must not show up in the next.
    vi.clearAllMocks();
    const page = { IMAGE_PROXY_URL: '/images', TAXI_URL: 'https://taxi.example', TAXI_TRACKING_ID: '17' };
    TestBed.configureTestingModule({
      providers: [
        { provide: AlertService, useValue: { alert } },
        { provide: GeolocationService, useValue: { requestPosition } },
        { provide: GlobalWindowToken, useValue: page },
        { provide: NavigationActionService, useValue: { doAction } },
        { provide: NavigationService, useValue: {} },
        { provide: PlatformService, useValue: { width: 375 } },
      ],
    });
    customContentService = TestBed.inject(CustomContentService);
  });

  it('fits pictures and videos to the width of the screen', () => {
    // At a ratio of 2 the height is 375 / 2 = 187.5, rounded to 188. Both sides are then doubled
    // to 750x376; rounding after the doubling would give 375. The double slash comes from the
    // picture's own leading one.
    expect(customContentService.getImages({ images: ['/bread.jpg'], image_ratio: 2 })).toEqual([
      '/images/750x376//bread.jpg',
    ]);
    expect(customContentService.getImages({})).toEqual([]);
    const player = (size: string, site = 'https://vkvideo.ru') => `<iframe ${size} src="${site}/v"></iframe>`;
    const videoOf = (video_url: string) => customContentService.getVideoUrl({ video_url, image_ratio: 2 });
    // The player gets the plain width and the rounded height without doubling. Its own 1280 by 720
    // is replaced, and the article's ratio counts, not the player's.
    expect(videoOf(player('width="1280" height="720"'))).toContain('width="375" height="188"');
    // Differs from the line above only in `http`, which is enough to get no player.
    expect(videoOf(player('width="1280" height="720"', 'http://vkvideo.ru'))).toBeNull();
  });

  it('calls a taxi from where the customer is, and says what is missing for that', async () => {
    const cafe = { latitude: 55.8, longitude: 37.7 };
    // Only the next request for the position is refused.
    requestPosition.mockRejectedValueOnce(new Error('refused'));
    await customContentService.openOrderTaxi(cafe);
    expect(alert).toHaveBeenLastCalledWith('Ошибка', 'Не удалось определить Ваше местоположение');
    // A latitude of 0 counts as no destination. No position is set up for this call, yet the
    // message is about the destination.
    await customContentService.openOrderTaxi({ latitude: 0, longitude: 37.7 });
    expect(alert).toHaveBeenLastCalledWith('Ошибка', 'Не удалось получить координаты точки назначения');
    expect(doAction).not.toHaveBeenCalled();

    requestPosition.mockResolvedValue({ coords: { latitude: 55.7, longitude: 37.6 } });
    await customContentService.openOrderTaxi(cafe);
    // The customer's position becomes the start and the café the end, each with latitude first.
    // The site and the tracking id 17 come from the faked window.
    expect(doAction).toHaveBeenCalledWith({
      action: 'url_external',
      action_param:
        'https://taxi.example/route?start-lat=55.7&start-lon=37.6&end-lat=55.8&end-lon=37.7&level=50&ref=quorvane&appmetrica_tracking_id=17',
    });
  });
});
