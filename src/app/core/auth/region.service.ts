import { Injectable, inject, signal } from '@angular/core';
import { AppStateService } from '../app-state/app-state.service';
import { NavigationService } from '../navigation/navigation.service';
import { OrgService } from '../org/org.service';
import { AlertService } from '../overlay/alert.service';
import { VariablesStateService } from '../texts/variables-state.service';
import { AuthService } from './auth.service';

/** Each region has customers, menus and bonuses of its own: the app starts anew for the chosen one. */
@Injectable({ providedIn: 'root' })
export class RegionService {
  private readonly alertService = inject(AlertService);
  private readonly appStateService = inject(AppStateService);
  private readonly authService = inject(AuthService);
  private readonly isRegion = inject(OrgService).isRibellonOrRibellonPyrelle;
  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** True from the customer's confirmation until the app starts anew. */
  readonly $isChanging = signal(false);
  private isAsking = false;

  /**
   * Whoever has a region already is asked first, because he has to log in again in another one. Without an address the
   * app begins in the folder that it was opened in, which need not be the top one.
   */
  async change(organizationId: string, address = './'): Promise<void> {
    if (this.isAsking || this.$isChanging()) return;
    this.isAsking = true;
    const isSure = !this.appStateService.getOrganizationId() || (await this.confirm());
    this.isAsking = false;
    if (!isSure) return;
    this.$isChanging.set(true);
    await this.authService.changeRegion(organizationId);
    this.navigationService.urlWithReload(address);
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
