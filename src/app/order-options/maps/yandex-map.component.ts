/*
 * Makes a Yandex map inside its own element and hands it to the parent. Creation waits for the
 * first render and then for the script, so `ymapsMap` stays undefined until `onReady` fires, and
 * the public methods do nothing before that. On native platforms the map is also refitted when the
 * keyboard comes or goes.
 */
import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  inject,
  input,
  output,
  viewChild,
} from '@angular/core';
import type { GeoPoint } from '../../core/api/records/sale-point';
import { KeyboardPlugin } from '../../core/platform/keyboard.plugin';
import { PlatformService } from '../../core/platform/platform.service';
import { type MapCoordinates, type Placemark, type YandexMap, coordinatesOf } from './maps-script';
import { MapsScriptService } from './maps-script.service';

@Component({
  selector: 'yandex-map',
  template: '<div #container></div>',
  styleUrl: './yandex-map.component.scss',
})
export class YandexMapComponent {
  /** Read once, when the map is made; later the map moves by its own calls. */
  readonly center = input.required<GeoPoint>();
  /**
   * Read once too, together with the centre.
   */
  readonly zoom = input.required<number>();
  /**
   * Fires after `ymapsMap` is set, so a listener may call the methods at once. It stays silent if
   * the script does not load.
   */
  readonly onReady = output<YandexMap>();
  ymapsMap?: YandexMap;

  private readonly container = viewChild.required<string, ElementRef<HTMLElement>>('container', {
    read: ElementRef,
  });
  private readonly destroyRef = inject(DestroyRef);
  private readonly keyboard = inject(KeyboardPlugin);
  private readonly mapsScriptService = inject(MapsScriptService);
  private selfPoint?: Placemark;

  constructor() {
    // The container element exists only after rendering.
    afterNextRender(() => void this.createMap());
    if (inject(PlatformService).isNativePlatform()) this.followKeyboard();
  }

  /**
   * A call before the map exists is dropped, not remembered: the caller has to repeat it after
   * `onReady`.
   */
  addSelfPoint(coordinates: MapCoordinates): void {
    if (!this.ymapsMap) return;
    // Takes the old mark away first, or each new position would leave another one behind.
    if (this.selfPoint) this.ymapsMap.geoObjects.remove(this.selfPoint);
    this.selfPoint = new this.mapsScriptService.script.Placemark(
      coordinates,
      {},
      { preset: 'islands#geolocationIcon' },
    );
    this.ymapsMap.geoObjects.add(this.selfPoint);
  }

  fitToViewMap(): void {
    this.ymapsMap?.container.fitToViewport();
  }

  private async createMap(): Promise<void> {
    const script = await this.mapsScriptService.load();
    // The component may have been destroyed while the script was loading; a map made then would
    // have no one to destroy it.
    if (!script || this.destroyRef.destroyed) return;
    const map = new script.Map(
      this.container().nativeElement,
      { center: coordinatesOf(this.center()), zoom: this.zoom(), controls: ['zoomControl'] },
      {
        yandexMapDisablePoiInteractivity: true,
        suppressMapOpenBlock: true,
      },
    );
    this.destroyRef.onDestroy(() => map.destroy());
    this.ymapsMap = map;
    this.onReady.emit(map);
  }

  /** A phone's keyboard takes a part of the screen, and the shell does not tell the page's elements. */
  private followKeyboard(): void {
    for (const event of ['keyboardDidShow', 'keyboardDidHide'] as const) {
      const listening = this.keyboard.addListener(event, () => this.fitToViewMap());
      // Registration is asynchronous, so removal waits for its promise. This also covers a
      // component destroyed before the listener was registered.
      this.destroyRef.onDestroy(() => void listening.then((listener) => listener.remove()));
    }
  }
}
