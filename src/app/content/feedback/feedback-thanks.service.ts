/*
 * Thanks the customer for a feedback and may lead him on to the app's store page. `thank` first
 * tells the subscribers of `feedbackSent$`, then shows the thanks, and asks for a store rating
 * only after a good rating and where a store page is known. A yes goes to `gotoStore`, which
 * reports it to the backend and opens the page.
 */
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

/** Lowest rating of a content customer. */
const GOOD_RATING = 4;

/** What follows a feedback that was sent, when its form is gone already. */
@Injectable({ providedIn: 'root' })
export class FeedbackThanksService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly platformService = inject(PlatformService);
  private readonly variablesStateService = inject(VariablesStateService);

  /** Says that the backend has a new feedback, however its form was closed. */
  readonly feedbackSent$ = new Subject<void>();

  async thank(rating: number): Promise<void> {
    // Comes before the dialogs, so that a list on the screen reloads without waiting for the
    // customer to answer them.
    this.feedbackSent$.next();
    const text = (name: string) => this.variablesStateService.getVariable(`modal.feedbackAdd.${name}`);
    await this.alertService.alert(text('alertSuccess.header'), text('alertSuccess.message'));

    const { isIos } = this.platformService;
    const page = storePage(this.appSettingsStateService, isIos);
    // Ratings of 4 and more go on to the question, a 3 ends here. So does a missing store page, as
    // there would be nothing to open.
    if (rating < GOOD_RATING || !page) return;
    const isYes = await this.alertService.confirm({
      message: text('alertRate.message') + (isIos ? 'Apple Store' : 'Play Market'),
      noText: text('alertRate.noText'),
      yesText: text('alertRate.yesText'),
    });
    // On iOS the parameter leads straight to writing a review. It is added with a question mark,
    // so `page` must not bring a query of its own.
    if (isYes) this.gotoStore(isIos ? `${page}?action=write-review` : page);
  }

  private gotoStore(page: string): void {
    // Only for the backend's statistics: nothing waits for it.
    this.apiService.sendFeedbackToStore().catch(() => undefined);
    this.navigationActionService.doAction({ action: MenuAction.URL_EXTERNAL, action_param: page });
  }
}
