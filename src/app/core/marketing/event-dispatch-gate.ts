import type { EventEnricher } from './event-enricher';
import type { EcomEvent } from './marketing-events.records';

/** Events that are held at most: a start that hangs must not fill the phone's memory. */
const MOST_HELD = 200;

/** Holds events until it is known whether the organisation wants them. */
export class EventDispatchGate {
  private held: EcomEvent[] = [];
  private forward?: (event: EcomEvent) => void;

  dispatch(event: EcomEvent): void {
    if (this.forward) this.forward(event);
    else this.held = [...this.held, event].slice(-MOST_HELD);
  }

  init(enricher: EventEnricher): void {
    this.forward = (event) => enricher.dispatch(event);
    this.held.forEach(this.forward);
    this.held = [];
  }

  /** Drops every event, those to come as well. */
  pass(): void {
    this.forward = () => undefined;
    this.held = [];
  }
}
