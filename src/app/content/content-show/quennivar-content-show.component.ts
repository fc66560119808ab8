/*
 * Shows an article and leads from its marked elements to three ways of getting or giving bonuses.
 * Each tap goes to `MarkedElementsService` with these actions and a way to leave. The sheet's
 * variant inherits all this and overrides only `leave`.
 */
import { Component, inject } from '@angular/core';
import { MenuAction } from '../../page/navigation-action/menu-action';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { MarkedElementsService } from '../custom-content/marked-elements.service';
import { ArticleComponent } from './article.component';

/** This organisation's articles lead to its ways of earning bonuses. */
@Component({
  selector: 'app-quennivar-content-show',
  imports: [ArticleComponent],
  template: '<app-article />',
  host: { '(click)': 'onClick($event)' },
})
export class QuennivarContentShowComponent {
  private readonly markedElementsService = inject(MarkedElementsService);
  private readonly navigationActionService = inject(NavigationActionService);

  protected onClick(event: Event): void {
    // Returns a function, so nothing happens until its element is tapped. Leaving is awaited
    // before the action starts; on a page it is over at once, in a sheet it lasts until the sheet
    // has closed.
    const lead = (action: MenuAction, title: string) => async () => {
      await this.leave();
      this.navigationActionService.doAction({ action, title });
    };
    const actions = {
      'earn-bonuses': lead(MenuAction.SOCIAL_EARN_BONUS, 'Заработай бонусы'),
      'invite-friend': lead(MenuAction.INVITE_FRIEND_CODE, 'Пригласи друга'),
      'present-bonuses': lead(MenuAction.PRESENT_BONUS, 'Подари бонусы'),
    };
    void this.markedElementsService.onOwnClick(event, actions, () => this.leave());
  }

  /** A page makes way by itself. */
  protected async leave(): Promise<void> {}
}
