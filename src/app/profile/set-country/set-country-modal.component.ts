import { Component, inject, signal, viewChild } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { ApiService } from '../../core/api/api.service';
import { AppStateService } from '../../core/app-state/app-state.service';
import { ChoiceComponent } from '../../core/field/choice.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { AlertService, type ErrorRecord } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { CartStore } from '../../state/cart-store/cart-store';

/** Each region has customers, menus and bonuses of its own: the app starts anew for the chosen one. */
@MarketingPageVisit('set-country-modal')
@Component({
  selector: 'app-set-country-modal',
  imports: [ChoiceComponent, SheetComponent, VarTextPipe],
  templateUrl: './set-country-modal.component.html',
})
export class SetCountryModalComponent {
  private readonly alerts = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly appState = inject(AppStateService);
  private readonly cartStore = inject(CartStore);
  private readonly isRegion = inject(OrgService).isRibellonOrRibellonPyrelle;
  private readonly navigation = inject(NavigationService);
  private readonly sheet = viewChild.required(SheetComponent);
  private readonly texts = inject(VariablesStateService);

  protected readonly heading = this.isRegion
    ? this.texts.ribellonCountrySelectTitle
    : this.texts.getVariable('modal.setCountry.header.text');
  protected readonly $organizations = toSignal(this.appState.organizations());
  protected readonly $organizationId = signal<string | null>(null);
  /** From the customer's last word on until the app starts anew. */
  protected readonly $isChanging = signal(false);
  private isAsking = false;

  protected toggle(organizationId: string): void {
    this.$organizationId.update((chosenId) => (chosenId === organizationId ? null : organizationId));
  }

  protected async setCountry(): Promise<void> {
    const organizationId = this.$organizationId();
    const isOther = organizationId !== this.appState.getOrganizationId();
    if (!organizationId || !isOther || this.isAsking || this.$isChanging()) return;
    this.isAsking = true;
    const isSure = await this.confirm();
    this.isAsking = false;
    if (!isSure) return;
    this.$isChanging.set(true);
    // A closed sheet would look like a change of mind, until the app starts anew for all that.
    this.sheet().setCanClose(false);
    try {
      await this.moveTo(organizationId);
    } catch (failure) {
      this.$isChanging.set(false);
      this.sheet().setCanClose(true);
      await this.alerts.error(failure as ErrorRecord);
    }
  }

  private confirm(): Promise<boolean | undefined> {
    const text = (name: string) => this.texts.getVariable(`modal.setCountry.confirm.${name}`);
    return this.alerts.confirm({
      header: text('header'),
      message: this.isRegion ? this.texts.ribellonCountrySelectConfirm : text('message'),
      noText: text('noText'),
      yesText: text('yesText'),
    });
  }

  private async moveTo(organizationId: string): Promise<void> {
    // First of all: refused, it leaves the customer where he is, with all that he has there.
    await this.api.logout();
    await this.cartStore.clearCityId().catch((error: unknown) => console.warn('[SetCountry] city', error));
    await this.appState.setOrganizationId(organizationId);
    // The folder that the app was opened in, which need not be the top one.
    this.navigation.urlWithReload('./');
  }
}
