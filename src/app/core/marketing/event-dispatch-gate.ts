import type { EventEnricher } from './event-enricher';
import type { EcomEvent } from './marketing-events.records';

/** A start that hangs must not fill the phone's memory. */
const MOST_HELD = 200;

/** Holds events until it is known whether the organisation wants them. */
export class EventDispatchGate {
  private held: EcomEvent[] = [];
  private forward = (event: EcomEvent): void => {
    this.held = [...this.held, event].slice(-MOST_HELD);
  };

  dispatch(event: EcomEvent): void {
    this.forward(event);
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
