/*
 * Puts the optional personal-data tick box above the line about the terms. Whether the box appears
 * comes from the app settings; whether it is ticked comes from the parent, which gets each change
 * through selectEvent. Both texts open through NavigationService, one from within the checkbox and
 * the other from here.
 */
import { Component, inject, input, output } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { AgreementCheckboxComponent } from './agreement-checkbox.component';
import { AgreementComponent } from './agreement.component';

/** What the customer agrees to before he is sent a code. */
@Component({
  selector: 'app-consents',
  imports: [AgreementCheckboxComponent, AgreementComponent],
  template: `
    @if (appSettingsStateService.formPersonalDataEnabled) {
      <app-agreement-checkbox
        agreementTextPath="agreement.personal-data"
        [title]="$title() ?? ''"
        [agreementValue]="isSelected()"
        (agreementSelectEvent)="selectEvent.emit($event)"
      />
    }
    <app-agreement (showAgreementEvent)="showAgreement($event)" />
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--space-8);
      margin-top: auto;
    }
  `,
})
export class ConsentsComponent {
  readonly isSelected = input.required<boolean>();
  readonly selectEvent = output<boolean>();

  private readonly navigationService = inject(NavigationService);
  protected readonly appSettingsStateService = inject(AppSettingsStateService);
  /**
   * Undefined until the title arrives, so the template puts an empty string in its place: the
   * checkbox's title input takes only strings.
   */
  protected readonly $title = toSignal(this.appSettingsStateService.formPersonalDataTitle$);

  protected showAgreement(event: Event): void {
    event.preventDefault();
    void this.navigationService.openAgreementModal();
  }
}
