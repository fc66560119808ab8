import { Directive, OnDestroy, inject } from '@angular/core';
import { NavigationService } from '../core/navigation/navigation.service';

/** A finger on a map or a list moves just that: its sheet cannot be swiped away meanwhile. */
@Directive({
  selector: '[fieldNotDismissModal]',
  host: {
    '(touchstart)': 'setCanDismiss(false)',
    '(focus)': 'setCanDismiss(false)',
    '(touchend)': 'setCanDismiss(true)',
    '(touchcancel)': 'setCanDismiss(true)',
    '(blur)': 'setCanDismiss(true)',
  },
})
export class FieldNotDismissModalDirective implements OnDestroy {
  private readonly navigationService = inject(NavigationService);
  private canDismiss = true;

  /** Set back when the element goes while it is touched: all sheets share the value. */
  ngOnDestroy(): void {
    if (!this.canDismiss) this.setCanDismiss(true);
  }

  protected setCanDismiss(canDismiss: boolean): void {
    this.canDismiss = canDismiss;
    this.navigationService.setModalIsCanDismissValue(canDismiss);
    this.navigationService.setClickCanDismiss();
  }
}
