/*
 * Holds placemarks that are to be gathered into clusters, with the look and the events of those
 * clusters. It groups and draws nothing itself: Marks reads its fields and fires its events.
 */
import type { ClustererOptions } from '../../../src/app/order-options/maps/maps-script.ts';
import { Events } from './events.ts';
import type { Placemark } from './placemark.ts';
import type { DrawnLayoutClass } from './template-layout.ts';

export class Clusterer {
  readonly placemarks: Placemark[] = [];
  readonly isDark: boolean;
  /** With one a balloon lists those that stand in one house; without it they stand side by side. */
  readonly itemLayout?: DrawnLayoutClass;
  readonly events = new Events<'click' | 'balloonopen' | 'balloonclose'>();
  /**
   * Looks up closeBalloon at each call, since Marks replaces that function whenever it opens a
   * list.
   */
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
    // Empties the same array, which others may hold.
    this.placemarks.length = 0;
  }
}
