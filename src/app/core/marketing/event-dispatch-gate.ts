import type { EventEnricher } from './event-enricher';
import type { EcomEvent } from './marketing-events.records';

/** Events that are held at most: a start that hangs must not fill the phone's memory. */
const MOST_HELD = 200;

/** Holds events until it is known whether the organisation wants them, and what the page is called that they tell of. */
export class EventDispatchGate {
  private held: EcomEvent[] = [];
  private forward?: (event: EcomEvent) => void;
  private isPageNamed = true;

  dispatch(event: EcomEvent): void {
    this.held = [...this.held, event].slice(-MOST_HELD);
    this.flush();
  }

  init(enricher: EventEnricher): void {
    this.forward = (event) => enricher.dispatch(event);
    this.flush();
  }

  /** Drops every event, those to come as well. */
  pass(): void {
    this.forward = () => undefined;
    this.flush();
  }

  setPageNamed(isNamed: boolean): void {
    this.isPageNamed = isNamed;
    this.flush();
  }

  private flush(): void {
    const { held, forward } = this;
    if (!forward || !this.isPageNamed) return;
    this.held = [];
    held.forEach(forward);
  }
}
