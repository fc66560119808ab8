import { Injectable } from '@angular/core';
import { Subject } from 'rxjs';

@Injectable({ providedIn: 'root' })
export class WidgetService {
  /** Pairs of widget hash and id of the element that the widget is drawn into. */
  readonly callEmbed = new Subject<[hash: string, containerId: string]>();

  show(_hash: string, _showId: string | null): void {}

  close(_hash: string, _showId: string | null): void {}
}
