/*
 * Turns an organisation's media into addresses and player markup that fit the screen, and opens a
 * map or a taxi order for its places. Every size comes from the platform's width and the media's
 * ratio, so pictures and player of one text share the same frame. A taxi order runs in a fixed
 * order: check the destination, ask for the customer's position, then hand over an outside
 * address. Either of the first two steps can end it with an alert instead.
 */
import { Injectable, inject } from '@angular/core';
import type { GeoPoint } from '../../core/api/records/sale-point';
import { ImageService } from '../../core/image/image.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { sanitizeHtml } from '../../core/texts/sanitize-html';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { GeolocationService } from '../../order-options/maps/geolocation.service';
import { MenuAction } from '../../page/navigation-action/menu-action';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';

/** Pictures and video that belong to a text of the organisation. */
export interface ContentMedia {
  images?: readonly string[] | null;
  /** Width to height. */
  image_ratio?: number;
  /** The markup of an outside player. */
  video_url?: string | null;
}

/** Fits what the organisation publishes to the screen, and leads from there to its places. */
@Injectable({ providedIn: 'root' })
export class CustomContentService {
  private readonly alertService = inject(AlertService);
  private readonly geolocationService = inject(GeolocationService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly imageService = inject(ImageService);
  private readonly navigationService = inject(NavigationService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly platformService = inject(PlatformService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * The caller decides which scheme the device understands. With 55.7 and 37.6 the address is
   * "maps:?q=55.7,37.6" for iOS and "geo:55.7,37.6" otherwise.
   */
  openRoute(isIos: boolean, latitude: number, longitude: number): Promise<void> {
    return this.navigationService.externalUrl(`${isIos ? 'maps:?q=' : 'geo:'}${latitude},${longitude}`);
  }

  /** From where the customer is. */
  async openOrderTaxi({ latitude, longitude }: Partial<GeoPoint>): Promise<void> {
    // Checked before the position is requested, so the customer is not asked for his location when
    // there is nowhere to go.
    if (!latitude || !longitude) return this.tellTaxiFailure('coordsError');
    // A rejected request becomes null here, so it ends in the alert below and not in a rejected
    // promise for the caller.
    const position = await this.geolocationService.requestPosition().catch(() => null);
    if (!position) return this.tellTaxiFailure('yourLocationError');
    const route = new URLSearchParams({
      'start-lat': String(position.coords.latitude),
      'start-lon': String(position.coords.longitude),
      'end-lat': String(latitude),
      'end-lon': String(longitude),
      level: '50',
      ref: 'quorvane',
      appmetrica_tracking_id: this.globalWindow.TAXI_TRACKING_ID,
    });
    this.navigationActionService.doAction({
      action: MenuAction.URL_EXTERNAL,
      action_param: `${this.globalWindow.TAXI_URL}/route?${route.toString()}`,
    });
  }

  /** Addresses of the pictures in the size in which they are shown. */
  getImages(media: ContentMedia): string[] {
    const size = { width: this.getVideoWidth(), height: this.getVideoHeight(media), coefficient: 2 };
    // The result can be shorter than the list of images, since addresses for which the resizing
    // returns null are dropped. Its indexes therefore need not match those of `images`. A missing
    // list gives an empty array.
    return (media.images ?? [])
      .map((url) => this.imageService.resizeCover({ ...size, url }))
      .filter((url) => url !== null);
  }

  getVideoUrl(media: ContentMedia): string | null {
    // Sanitised first, so the sizes are written into what is left of the markup. Each pattern
    // replaces its first match alone, and just whole numbers in double quotes: on a screen 360
    // wide with a ratio of 1.5, width="560" height="315" becomes width="360" height="240", while
    // width="100%" stays.
    const player = sanitizeHtml(media.video_url ?? '')
      .replace(/width="\d+"/, `width="${this.getVideoWidth()}"`)
      .replace(/height="\d+"/, `height="${this.getVideoHeight(media)}"`);
    // Of a player that may not be shown nothing is left. Then the pictures have their turn.
    return player || null;
  }

  getVideoWidth(): number {
    return this.platformService.width;
  }

  /**
   * A width of 360 and a ratio of 1.5 give 240. Without a ratio the frame is a square of 360.
   */
  getVideoHeight({ image_ratio }: ContentMedia): number {
    return Math.round(this.getVideoWidth() / this.getImageRatio(image_ratio));
  }

  /**
   * A ratio of 0 also falls back to 1, which keeps the division above from yielding Infinity.
   */
  getImageRatio(ratio: number | undefined): number {
    return ratio || 1;
  }

  private async tellTaxiFailure(reason: 'coordsError' | 'yourLocationError'): Promise<void> {
    const text = (part: string) =>
      this.variablesStateService.getVariable(`modal.defaultContent.yandexTaxi.${reason}.${part}`);
    await this.alertService.alert(text('header'), text('message'));
  }
}
