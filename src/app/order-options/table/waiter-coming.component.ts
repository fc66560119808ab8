/*
 * Shows a notice with a heading and a single button, both worded by looking up text keys through
 * the pipe. A press on the button asks the popover service to close the popover, without waiting
 * for the result.
 */
import { Component, inject } from '@angular/core';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

@Component({
  selector: 'app-waiter-coming',
  imports: [VarTextPipe],
  template: `
    <span class="sign app-icon app-icon-catering" aria-hidden="true"></span>
    <h3>{{ 'waiter.coming.text' | var_text }}</h3>
    <button type="button" class="button button-main" (click)="close()">
      {{ 'global.okLabel' | var_text }}
    </button>
  `,
})
export class WaiterComingComponent {
  private readonly popoverControllerService = inject(PopoverControllerService);

  protected close(): void {
    void this.popoverControllerService.closePopover();
  }
}
