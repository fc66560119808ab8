import { Directive, inject } from '@angular/core';
import { NavigationService } from './navigation.service';

/**
 * On the scrolling content of a sheet: a swipe closes the sheet only while the content is at its top.
 * It replaces the sheet's own rule about closing, so it must not stand in a sheet that locks itself.
 */
@Directive({
  selector: '[scrollModal]',
  host: { '(scroll)': 'onScroll($event)', '(ionScroll)': 'onScroll($event)' },
})
export class ScrollModalDirective {
  private readonly navigationService = inject(NavigationService);

  protected onScroll(event: Event): void {
    void this.navigationService.setScrollCanDismiss(event);
  }
}
