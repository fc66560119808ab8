import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { AppStateService } from '../../core/app-state/app-state.service';
import { AuthService } from '../../core/auth/auth.service';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** Each region has customers, menus and bonuses of its own: the app starts anew for the chosen one. */
@MarketingPageVisit('set-country-modal')
@Component({
  selector: 'app-set-country-modal',
  imports: [ChoiceComponent, RadioGroupDirective, SheetComponent, VarTextPipe],
  templateUrl: './set-country-modal.component.html',
})
export class SetCountryModalComponent {
  private readonly alertService = inject(AlertService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly isRegion = inject(OrgService).isRibellonOrRibellonPyrelle;
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly heading = this.isRegion
    ? this.variablesStateService.ribellonCountrySelectTitle
    : this.variablesStateService.getVariable('modal.setCountry.header.text');
  protected readonly $organizations = toSignal(this.appStateService.organizations());
  protected readonly $organizationId = signal<string | null>(null);
  /** From the customer's last word on until the app starts anew. */
  protected readonly $isChanging = signal(false);
  private isAsking = false;

  protected toggle(organizationId: string): void {
    this.$organizationId.update((chosenId) => (chosenId === organizationId ? null : organizationId));
  }

  protected async setCountry(): Promise<void> {
    const organizationId = this.$organizationId();
    const isOther = organizationId !== this.appStateService.getOrganizationId();
    if (!organizationId || !isOther || this.isAsking || this.$isChanging()) return;
    this.isAsking = true;
    const isSure = await this.confirm();
    this.isAsking = false;
    if (!isSure) return;
    this.$isChanging.set(true);
    await this.authService.leaveDevice();
    await this.appStateService.setOrganizationId(organizationId);
    // The folder that the app was opened in, which need not be the top one.
    this.navigationService.urlWithReload('./');
  }

  private confirm(): Promise<boolean | undefined> {
    const text = (name: string) => this.variablesStateService.getVariable(`modal.setCountry.confirm.${name}`);
    return this.alertService.confirm({
      header: text('header'),
      message: this.isRegion ? this.variablesStateService.ribellonCountrySelectConfirm : text('message'),
      noText: text('noText'),
      yesText: text('yesText'),
    });
  }
}
