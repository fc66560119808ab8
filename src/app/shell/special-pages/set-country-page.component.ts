/*
 * Lets the customer choose one organisation and restarts the app's work for it. The choice lives
 * in $organizationId and is only applied by setCountry, which either goes on to the main page or
 * has the region service make the change. That service also gets the address to go on to, so that
 * what a link asked for isn't lost, and its $isChanging tells the template that a change is
 * running.
 */
import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { Router } from '@angular/router';
import { IonContent } from '@ionic/angular/ion-content';
import { AppStateService } from '../../core/app-state/app-state.service';
import { RegionService } from '../../core/auth/region.service';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { lockPage } from './lock-page';

/** Asks at the first start for which of its regions the app is to serve the customer. A link may open it later, too. */
@Component({
  selector: 'app-set-country-page',
  imports: [ChoiceComponent, IonContent, RadioGroupDirective, VarTextPipe],
  templateUrl: './set-country-page.component.html',
  styleUrls: ['./special-page.scss', './set-country-page.component.scss'],
})
export class SetCountryPageComponent {
  protected readonly isAskedForRegion = inject(OrgService).isRibellonOrRibellonPyrelle;
  protected readonly variablesStateService = inject(VariablesStateService);
  private readonly appStateService = inject(AppStateService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly navigationService = inject(NavigationService);
  private readonly regionService = inject(RegionService);
  private readonly router = inject(Router);

  /**
   * Undefined until the organisations have been emitted for the first time.
   */
  protected readonly $organizations = toSignal(this.appStateService.organizations());
  protected readonly $organizationId = signal('');
  protected readonly $isChanging = this.regionService.$isChanging;

  constructor() {
    lockPage();
  }

  protected toggle(organizationId: string): void {
    // Tapping the chosen organisation again takes the choice back to the empty string, which
    // stands for no choice.
    this.$organizationId.update((chosenId) => (chosenId === organizationId ? '' : organizationId));
  }

  protected setCountry(): void {
    const organizationId = this.$organizationId();
    // Choosing the organisation already in use needs no change, so the app just goes on to the
    // main page.
    if (organizationId === this.appStateService.getOrganizationId()) void this.navigationService.main();
    else void this.regionService.change(organizationId, this.nextAddress);
  }

  /** A link may have asked for a table or a page, and the start has put this one before it. */
  private get nextAddress(): string {
    const { search, hash } = this.globalWindow.location;
    // The hash is dropped when it names this very page, which would otherwise open again. With the
    // router at /a, "?table=5#/a" becomes "./?table=5", while "?table=5#/b" becomes
    // "./?table=5#/b".
    return `./${search}${hash.slice(1) === this.router.url ? '' : hash}`;
  }
}
