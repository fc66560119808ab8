import type { WidgetDataEntry } from '../records/widget-events';

/** What a customer has given to a widget, on whatever page, and what he has tapped. */
export class WidgetData {
  /** One entry for each input, in the order in which they first had a value. */
  readonly entries: WidgetDataEntry[] = [];
  /** All taps on buttons before the one that is being dealt with. */
  readonly clicks: WidgetDataEntry[] = [];
  /** What was tapped last, or the timer that has ended since. */
  last: WidgetDataEntry | undefined;

  change(entry: WidgetDataEntry): void {
    const index = this.entries.findIndex(({ id }) => id === entry.id);
    if (index < 0) this.entries.push(entry);
    else this.entries[index] = entry;
  }

  /** All that marketing gets when the form is sent. A tap whose answer took a while is among the clicks already. */
  submission(clicks = this.clicks.filter((click) => click !== this.last)): (WidgetDataEntry | undefined)[] {
    return [...this.entries, ...clicks, this.last];
  }
}
