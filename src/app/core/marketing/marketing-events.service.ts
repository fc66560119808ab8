import { Injectable } from '@angular/core';
import { EventsVisitorState, ManualEvents } from './marketing-events.records';

@Injectable({ providedIn: 'root' })
export class MarketingEventsService {
  init(): void {}

  dispatchEvent(_name: string, _fields: Record<string, unknown>): void {}

  getState(): EventsVisitorState | undefined {
    return undefined;
  }

  getEvents(): ManualEvents | undefined {
    return undefined;
  }
}
