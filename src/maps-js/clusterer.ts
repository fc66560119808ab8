import type { ClustererOptions } from '../app/order-options/maps/maps-script';
import { Events } from './events';
import type { Placemark } from './placemark';
import type { DrawnLayoutClass } from './template-layout';

export class Clusterer {
  readonly placemarks: Placemark[] = [];
  readonly isDark: boolean;
  /** With one a balloon lists those that stand in one house; without it they stand side by side. */
  readonly itemLayout?: DrawnLayoutClass;
  readonly events = new Events<'click' | 'balloonopen' | 'balloonclose'>();
  readonly balloon = { close: (): void => this.closeBalloon() };
  closeBalloon = (): void => {};

  constructor({ preset, clusterBalloonItemContentLayout }: ClustererOptions = {}) {
    this.isDark = !!preset?.includes('Black');
    this.itemLayout = clusterBalloonItemContentLayout as DrawnLayoutClass | undefined;
  }

  add(placemarks: Placemark[]): void {
    this.placemarks.push(...placemarks);
  }

  removeAll(): void {
    this.placemarks.length = 0;
  }
}
