import { Directive, output } from '@angular/core';

const TAP_DELAY = 300;

/** Tells of two quick taps, by finger, mouse or key. Each of them is also a tap of its own. */
@Directive({ selector: '[appDoubleTap]', host: { '(click)': 'onTap($event)' } })
export class DoubleTapDirective {
  readonly doubleTapEvent = output<Event>();
  private lastTapTime = 0;

  protected onTap(event: Event): void {
    const now = performance.now();
    const isSecond = this.lastTapTime > 0 && now - this.lastTapTime < TAP_DELAY;
    // Taps go in pairs: a third quick one begins anew.
    this.lastTapTime = isSecond ? 0 : now;
    if (isSecond) this.doubleTapEvent.emit(event);
  }
}
