import { Injectable, inject } from '@angular/core';
import { EventsVisitorState } from './events-visitor-state';
import type { EcomEvent } from './marketing-events.records';
import { PopupAwareBatchSender } from './popup-aware-batch-sender';

/** Adds to each event who it comes from, and from where. What the event says itself counts more. */
@Injectable({ providedIn: 'root' })
export class EventEnricher {
  private readonly sender = inject(PopupAwareBatchSender);
  private readonly visitor = inject(EventsVisitorState);

  dispatch({ postfix, ...event }: EcomEvent): void {
    // Widgets send events too, and their script is not checked against this app.
    if (!event.ecom_event_name) return console.error('Unknown ecom event name');
    this.sender.dispatch({ ...this.visitor.getEvent(event.ecom_event_name, postfix), ...event });
  }
}
