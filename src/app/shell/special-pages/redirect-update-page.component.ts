/*
 * Shows a locked page whose one button leads to the app's page in the store. The texts come from
 * the text variables and pass through the words pipe before they are set as HTML. A tap works out
 * the store page from the organisation's switches and the platform, then hands it to the
 * navigation actions as an external address.
 */
import { Component, inject } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { PlatformService } from '../../core/platform/platform.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { WordsPipe } from '../../core/texts/words.pipe';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { storePage } from '../../state/app-settings/store-page';
import { lockPage } from './lock-page';

/** Ends the way of a version that the backend no longer serves. */
@Component({
  selector: 'app-redirect-update-page',
  imports: [IonContent, VarTextPipe, WordsPipe],
  template: `
    <ion-content>
      <div class="page">
        <span class="picture order-icon-attention" aria-hidden="true"></span>
        <h1 [innerHTML]="'updatePage.title' | var_text | words"></h1>
        <p [innerHTML]="'updatePage.text' | var_text | words"></p>
      </div>
    </ion-content>
    <footer>
      <button type="button" class="button button-main" (click)="goToStore()">
        {{ 'global.installLabel' | var_text }}
      </button>
    </footer>
  `,
  styleUrl: './special-page.scss',
})
export class RedirectUpdatePageComponent {
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly platformService = inject(PlatformService);

  constructor() {
    lockPage();
  }

  /**
   * The store page is worked out at the tap, not when the component is created, so it follows the
   * switches as they are then. When storePage gives nothing, the tap has no effect and the
   * customer stays on this page.
   */
  protected goToStore(): void {
    const page = storePage(this.appSettingsStateService, this.platformService.isIos);
    if (page) this.navigationActionService.doAction({ action: 'url_external', action_param: page });
  }
}
