import { Injectable, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PlatformService } from '../../core/platform/platform.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { MenuAction } from '../../page/navigation-action/menu-action';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { storePage } from '../../state/app-settings/store-page';

/** From here on a customer is content. */
const GOOD_RATING = 4;

/** What follows a feedback that was sent, when its form is gone already. */
@Injectable({ providedIn: 'root' })
export class FeedbackThanksService {
  private readonly alert = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly appSettings = inject(AppSettingsStateService);
  private readonly navigationAction = inject(NavigationActionService);
  private readonly platform = inject(PlatformService);
  private readonly texts = inject(VariablesStateService);

  /** Says that the backend has a new feedback, however its form was closed. */
  readonly feedbackSent$ = new Subject<void>();

  async thank(rating: number): Promise<void> {
    this.feedbackSent$.next();
    const text = (name: string) => this.texts.getVariable(`modal.feedbackAdd.${name}`);
    await this.alert.alert(text('alertSuccess.header'), text('alertSuccess.message'));

    const { isIos } = this.platform;
    const page = storePage(this.appSettings, isIos);
    if (rating < GOOD_RATING || !page) return;
    const isYes = await this.alert.confirm({
      message: text('alertRate.message') + (isIos ? 'Apple Store' : 'Play Market'),
      noText: text('alertRate.noText'),
      yesText: text('alertRate.yesText'),
    });
    if (isYes) this.gotoStore(isIos ? `${page}?action=write-review` : page);
  }

  private gotoStore(page: string): void {
    // Only counted there: nobody has to wait for it.
    this.api.sendFeedbackToStore().catch(() => undefined);
    this.navigationAction.doAction({ action: MenuAction.URL_EXTERNAL, action_param: page });
  }
}
