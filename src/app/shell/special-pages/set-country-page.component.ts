import { Component, inject, signal } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { AppStateService } from '../../core/app-state/app-state.service';
import { ChoiceComponent } from '../../core/field/choice.component';
import { RadioGroupDirective } from '../../core/field/radio-group.directive';
import { NavigationService } from '../../core/navigation/navigation.service';
import { OrgService } from '../../core/org/org.service';
import { UrlParseService } from '../../core/start/url-parse.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { lockPage } from './lock-page';

/** Asks at the first start for which of its regions the app is to serve the customer. */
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
  private readonly navigationService = inject(NavigationService);
  private readonly urlParseService = inject(UrlParseService);

  protected readonly $organizations = toSignal(this.appStateService.organizations());
  protected readonly $organizationId = signal('');

  constructor() {
    lockPage();
  }

  protected toggle(organizationId: string): void {
    this.$organizationId.update((chosenId) => (chosenId === organizationId ? '' : organizationId));
  }

  protected async setCountry(): Promise<void> {
    await this.appStateService.setOrganizationId(this.$organizationId());
    // The folder that the app was opened in, which need not be the top one; with the code of the table, if any.
    this.navigationService.urlWithReload(`./${this.urlParseService.search}`);
  }
}
