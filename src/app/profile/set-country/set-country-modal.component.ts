/*
 * Lets the customer pick one organisation from a list and hands the choice to RegionService. The
 * choice is kept in $organizationId, apart from the organisation in force, until setCountry
 * confirms it. The change itself and its progress, shown by $isChanging, are the service's affair.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { AppStateService } from '../../core/app-state/app-state.service';
import { RegionService } from '../../core/auth/region.service';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { OrgService } from '../../core/org/org.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** Offers the customer the regions of his brand. */
@MarketingPageVisit('set-country-modal')
@Component({
  selector: 'app-set-country-modal',
  imports: [ChoiceComponent, RadioGroupDirective, SheetComponent, VarTextPipe],
  templateUrl: './set-country-modal.component.html',
})
export class SetCountryModalComponent {
  private readonly appStateService = inject(AppStateService);
  private readonly regionService = inject(RegionService);
  private readonly variablesStateService = inject(VariablesStateService);

  /**
   * Read once, when the sheet is created. Field initialisers run from top to bottom, so
   * variablesStateService has to be declared above this one.
   */
  protected readonly heading = inject(OrgService).isRibellonOrRibellonPyrelle
    ? this.variablesStateService.ribellonCountrySelectTitle
    : this.variablesStateService.getVariable('modal.setCountry.header.text');
  /**
   * Undefined until the first list arrives; toSignal ends the subscription together with the
   * sheet.
   */
  protected readonly $organizations = toSignal(this.appStateService.organizations());
  protected readonly $organizationId = signal<string | null>(null);
  protected readonly $isChanging = this.regionService.$isChanging;

  protected toggle(organizationId: string): void {
    // A second tap on the same choice takes it back: null, then "a", then null again.
    this.$organizationId.update((chosenId) => (chosenId === organizationId ? null : organizationId));
  }

  protected setCountry(): void {
    const organizationId = this.$organizationId();
    // Without a choice, or with the organisation that is already in force, there is nothing to
    // change and no request is made.
    if (!organizationId || organizationId === this.appStateService.getOrganizationId()) return;
    void this.regionService.change(organizationId);
  }
}
