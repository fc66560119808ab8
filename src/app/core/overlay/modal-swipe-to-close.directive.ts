import { Directive, input } from '@angular/core';
import { Observable, Subject } from 'rxjs';

/** On a sheet's scrolling content: pulling the content down from its top closes the sheet. */
@Directive({ selector: '[appModalSwipeToClose]' })
export class ModalSwipeToCloseDirective {
  /** Percent of the visible content height. */
  readonly triggerDeltaY = input(20);
  readonly autoHeight = input(false);
  /** The sheet's page emits here when it is about to appear; nothing is measured before. */
  readonly viewWillEnterEvent = input<Observable<unknown>>(new Subject());
  readonly recalculateHeight = input<Observable<unknown>>(new Subject());
}
