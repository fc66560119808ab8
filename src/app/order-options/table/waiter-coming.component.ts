import { Component, inject } from '@angular/core';
import { IonIcon } from '@ionic/angular/ion-icon';
import { addIcons } from 'ionicons/components';
import { walkOutline } from 'ionicons/icons';
import { PopoverControllerService } from '../../core/overlay/popover-controller.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

@Component({
  selector: 'app-waiter-coming',
  imports: [IonIcon, VarTextPipe],
  template: `
    <ion-icon name="walk-outline" aria-hidden="true" />
    <h3>{{ 'waiter.coming.text' | var_text }}</h3>
    <button type="button" class="button button-main" (click)="close()">
      {{ 'global.okLabel' | var_text }}
    </button>
  `,
})
export class WaiterComingComponent {
  private readonly popoverController = inject(PopoverControllerService);

  constructor() {
    addIcons({ walkOutline });
  }

  protected close(): void {
    void this.popoverController.closePopover();
  }
}
