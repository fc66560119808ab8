import type { WidgetEvents } from '../records/widget-events';

/** Listeners that end together: those of one element, of one page, of a whole widget. */
export class ListenersService {
  private end = new AbortController();

  /** With a parent, they end with its own at the latest. */
  constructor(parent?: ListenersService) {
    parent?.atEnd(() => this.removeAll());
  }

  add<Kind extends Event>(
    target: EventTarget,
    event: string,
    method: (event: Kind) => void,
    options: AddEventListenerOptions = {},
  ): void {
    target.addEventListener(event, method as (event: Event) => void, { ...options, signal: this.end.signal });
  }

  /** Hears what pages and widget tell one another. */
  hear<Type extends keyof WidgetEvents>(
    target: EventTarget,
    type: Type,
    method: (detail: WidgetEvents[Type]) => void,
  ): void {
    this.add(target, type, ({ detail }: CustomEvent<WidgetEvents[Type]>) => method(detail));
  }

  /** What else has to stop with the listeners: timers, observers. */
  atEnd(work: () => void): void {
    this.end.signal.addEventListener('abort', work, { once: true });
  }

  removeAll(): void {
    const { end } = this;
    this.end = new AbortController();
    end.abort();
  }
}

export function raise<Type extends keyof WidgetEvents>(
  target: EventTarget,
  type: Type,
  detail: WidgetEvents[Type],
): void {
  target.dispatchEvent(new CustomEvent(type, { detail }));
}
