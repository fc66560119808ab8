/*
 * Shows the days, hours, minutes and seconds that are left, and reports when none are. The
 * countdown begins when its page is first shown and goes by a fixed end moment, not by counted
 * ticks. Each tick redraws the numbers. The first tick that finds the time over and the page on
 * screen stops the ticker and sends the closing events.
 */
import { uniq } from '../../constants/uniq-id';
import { TimerTimestampType } from '../../enums/timer';
import type { TimerProps, TimerTimestamp } from '../../records/action-props';
import type { WidgetDataEntry } from '../../records/widget-events';
import { borderStyle, fontStyle, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { WidgetElementComponent } from '../widget-element.component';

/**
 * The list below goes from the longest unit to the shortest, and `showTimeLeft` relies on that
 * order. Numbers, words and boxes share its indexes.
 */
const SECOND = 1000;
/** How long each unit is, and its word for one, for a few and for many of it. */
const units = [
  { name: 'days', length: 86_400 * SECOND, words: { one: 'день', few: 'дня', many: 'дней' } },
  { name: 'hours', length: 3600 * SECOND, words: { one: 'час', few: 'часа', many: 'часов' } },
  { name: 'minutes', length: 60 * SECOND, words: { one: 'минута', few: 'минуты', many: 'минут' } },
  { name: 'seconds', length: SECOND, words: { one: 'секунда', few: 'секунды', many: 'секунд' } },
];
/**
 * Russian picks the word by the number: 1 and 21 take "день", 2 takes "дня", 5 and 11 take "дней".
 * Whole numbers give just these three forms, so each has its word in the list.
 */
const plural = new Intl.PluralRules('ru');

/** Counts down to a moment, and then does what its record says. */
export class TimerElementComponent extends WidgetElementComponent<TimerProps> {
  private readonly numbers = units.map(() => makeElement('span', { class: uniq('timer__num') }));
  private readonly words = units.map(() => makeElement('span', { class: uniq('timer__text') }));
  private readonly boxes = units.map(({ name }, index) =>
    makeElement(
      'li',
      { class: uniq('timer__bg'), 'data-unit': name },
      this.numbers[index],
      this.words[index],
    ),
  );
  private readonly timestamp =
    this.page.getElementCustomProp(this.props.id, 'timestamp') ?? this.props.timestamp;
  /**
   * Stays undefined until the countdown has begun, and then keeps the moment for good.
   */
  private end: number | undefined;
  private isOnScreen = false;

  override getDataProps(): WidgetDataEntry {
    return { ...super.getDataProps(), type: 'timer' };
  }

  protected createElementContent(): HTMLElement {
    // Zeros stand in the boxes until the countdown begins.
    this.showTimeLeft(0);
    return makeElement('div', { class: uniq('timer'), role: 'timer' }, makeElement('ul', {}, ...this.boxes));
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { border, textColor, backgroundColor, corners } = this.props;
    Object.assign(this.template.style, fontStyle(this.props), { color: textColor });
    for (const { style } of this.boxes) {
      Object.assign(style, {
        border: borderStyle(border),
        borderRadius: [corners.topLeft, corners.topRight, corners.bottomRight, corners.bottomLeft]
          .map(px)
          .join(' '),
        backgroundColor,
      });
    }
  }

  protected override listen(): void {
    this.listeners.hear(this.page.widget, 'togglePage', ({ pageId, visible }) => {
      this.isOnScreen = visible && pageId === this.page.id;
      if (this.isOnScreen) this.startTimer();
    });
  }

  /** Runs once, however often its page comes and goes. If it runs out meanwhile, it ends when the page is back. */
  private startTimer(): void {
    // Without this a second showing of the page would start another ticker, and a timer of a set
    // length would begin anew.
    if (this.end !== undefined) return;
    const end = getTargetTimestamp(this.timestamp);
    if (end === undefined) return;
    this.end = end;
    this.showTimeLeft(end - Date.now());
    const ticker = setInterval(() => {
      this.showTimeLeft(end - Date.now());
      // While the page is away the ticker goes on and shows zeros, so the end comes within about a
      // second of its return.
      if (Date.now() < end || !this.isOnScreen) return;
      // Stopped before the events go out, so that they are sent once.
      clearInterval(ticker);
      this.page.dispatchEvent('extraDataChange', this.getDataProps());
      this.page.dispatchEvent('timerEnd', { ...this.props.actionOnEnd, elementPageId: this.page.id });
    }, SECOND);
    this.listeners.atEnd(() => clearInterval(ticker));
  }

  private showTimeLeft(time: number): void {
    // Time that has run out counts as 0, so no number goes below zero.
    let rest = Math.max(time, 0);
    units.forEach(({ length, words }, index) => {
      const count = Math.floor(rest / length);
      // What is left goes on to the next unit: 93 784 seconds are 1 day, then 7384 seconds make 2
      // hours, 184 make 3 minutes, and 4 remain.
      rest %= length;
      this.numbers[index].textContent = String(count);
      this.words[index].textContent = words[plural.select(count) as keyof typeof words];
    });
  }
}

/** When a timer ends that begins now. */
function getTargetTimestamp({ type, value }: TimerTimestamp): number | undefined {
  // No comparison with NaN holds, so such a timer would count as over at its first tick.
  if (Number.isNaN(value)) return undefined;
  if (type === TimerTimestampType.IN_TIME) return value;
  if (type !== TimerTimestampType.FOR_A_WHILE) return undefined;
  // The record holds a date, whose time of day is the length of the timer.
  const time = new Date(value);
  // A date whose local time is 01:30:00 gives 5400 seconds, so the timer ends an hour and a half
  // from now.
  return Date.now() + (time.getHours() * 3600 + time.getMinutes() * 60 + time.getSeconds()) * SECOND;
}
