import type { Placemark } from './placemark';

export class Clusterer {
  readonly placemarks: Placemark[] = [];
  readonly isDark: boolean;

  constructor({ preset }: { preset?: string } = {}) {
    this.isDark = !!preset?.includes('Black');
  }

  add(placemarks: Placemark[]): void {
    this.placemarks.push(...placemarks);
  }
}
