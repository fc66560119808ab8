/*
 * Shows the services as a radio list with a row for none of them on top, and closes with the value
 * of the row that is tapped. The sheet keeps no state: the opener hands in the list and the
 * earlier choice and receives the new one.
 */
import { Component, inject, input } from '@angular/core';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** What the house offers besides its tables. Closes with the chosen service, or with null for none of them. */
@MarketingPageVisit('signup-service-list-modal')
@Component({
  selector: 'message-modal',
  imports: [ChoiceComponent, RadioGroupDirective, SheetComponent, VarTextPipe],
  template: `
    @let heading = 'modal.shop.servicePlaceholder' | var_text;
    <app-sheet icon="catalogue" [heading]="heading">
      <div role="radiogroup" isFinal [attr.aria-label]="heading">
        @for (service of [null, ...signupServiceList()]; track $index) {
          <button
            type="button"
            app-choice
            [isChosen]="service === selectedService()"
            (click)="dismiss(service)"
          >
            {{ service ?? '- ' + ('global.notSelectedLabel' | var_text) + ' -' }}
          </button>
        }
      </div>
    </app-sheet>
  `,
})
export class SignupServiceListModal {
  /**
   * With an empty list the row for none is still there. Rows are tracked by their place, so a name
   * may occur twice.
   */
  readonly signupServiceList = input<string[]>([]);
  /**
   * Null marks the row for none as chosen.
   */
  readonly selectedService = input<string | null>(null);
  private readonly navigationService = inject(NavigationService);

  protected dismiss(service: string | null): void {
    // Null is an answer here, and SignupModal takes it as one: it clears the service chosen
    // before.
    void this.navigationService.closeModal(service);
  }
}
