/*
 * Shows an article in a sheet, with its video if it has one, and adds what its marked elements can
 * do there: close the sheet, open the booking or open a gift. The sheet is injected from the
 * surroundings, so this component works only inside a `SheetComponent`.
 */
import { Component, inject, input } from '@angular/core';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { NavigationService } from '../../core/navigation/navigation.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { GlobalWindowToken } from '../../core/start/tokens';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
import { MenuAction } from '../../page/navigation-action/menu-action';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { vaskelineBonusContent } from '../client-content';
import { ArticleComponent } from './article.component';
import { DefaultContentBase } from './default-content.base';

/** An article in a sheet. */
@MarketingPageVisit('default-content-modal')
@Component({
  selector: 'zk-default-content-modal',
  imports: [ArticleComponent],
  template: '<app-article hasVideo [hasImages]="!vaskelineDisableImg()" />',
})
export class DefaultContentModal extends DefaultContentBase {
  /** Dishes of a menu of picture tiles: the customer has just seen their pictures. */
  readonly vaskelineDisableImg = input(false);

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly navigationService = inject(NavigationService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly sheet = inject(SheetComponent);

  protected readonly place = {
    parentMarks: ['order-delivery'],
    // Closes with `ACTION_STARTED`, while `close-window` closes without a result. That difference
    // tells the opener whether the customer was led on or just closed the article.
    leave: () => this.sheet.closeItself(ACTION_STARTED),
    ownMarks: {
      'close-window': () => this.sheet.closeItself(),
      'booking-vaskeline': () => this.openBookingPage(),
      'take-gift-vaskeline': () => this.openGift(),
    },
  };

  /**
   * The address comes from the window's settings at the moment of the tap.
   */
  private openBookingPage(): void {
    this.navigationActionService.doAction({
      action: MenuAction.URL_INTERNAL,
      action_param: this.globalWindow.TABLE_BOOKING_URL,
      title: 'бронь',
    });
  }

  /** The gift opens over this sheet. When it leads on to something else, this sheet closes as well. */
  private async openGift(): Promise<void> {
    const itemId = vaskelineBonusContent.idGift;
    // Resolves with the result the gift's sheet was closed with.
    const result = await this.navigationService.openContentShowModalVaskeline<string>({ itemId });
    // Passes the same result on, so that a sheet waiting below this one can close in its turn.
    // After a plain close of the gift the customer is back at this article.
    if (result === ACTION_STARTED) await this.sheet.closeItself(ACTION_STARTED);
  }
}
