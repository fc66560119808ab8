import { Directive, OnDestroy } from '@angular/core';
import { ignoreSecondTap } from './second-tap';

/**
 * For a button that closes the sheet in which it stands. On a slow phone the second tap of an impatient customer comes
 * when the sheet has just gone, and would hit the bottom menu.
 */
@Directive({ selector: '[appClosesSheet]', host: { '(click)': 'note($event)' } })
export class ClosesSheetDirective implements OnDestroy {
  private lastTap?: MouseEvent;

  ngOnDestroy(): void {
    if (this.lastTap) ignoreSecondTap(this.lastTap);
  }

  protected note(tap: MouseEvent): void {
    this.lastTap = tap;
  }
}
