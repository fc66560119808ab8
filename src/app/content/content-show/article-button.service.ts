import { DestroyRef, EnvironmentInjector, Injectable, inject, signal } from '@angular/core';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { AuthService } from '../../core/auth/auth.service';
import { SiteWindowService } from '../../core/navigation/site-window.service';
import { makeWayAndFollow } from '../../page/navigation-action/make-way-and-follow';
import { MenuAction } from '../../page/navigation-action/menu-action';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import type { ContentItem } from './content-item';
import { ContentShowStateService } from './content-show-state.service';

/** Does what an article's button promises: has the backend make a gift, if that is one, and leads on. */
@Injectable()
export class ArticleButtonService {
  private readonly authService = inject(AuthService);
  private readonly contentShowStateService = inject(ContentShowStateService);
  private readonly destroyRef = inject(DestroyRef);
  /** The backend gives a gift also when the article closes before its answer. */
  private readonly appLifetime = inject(EnvironmentInjector).get(DestroyRef);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly siteWindowService = inject(SiteWindowService);
  private readonly $isRunning = signal(false);
  /** From the tap to its answer: a second tap must not ask for a second gift. */
  readonly $isBusy = this.$isRunning.asReadonly();

  async press(itemId: string, makeWay: () => Promise<unknown> = () => Promise.resolve()): Promise<void> {
    const item = this.contentShowStateService.$data();
    if (!item || this.$isRunning()) return;
    this.$isRunning.set(true);
    const { button_action: action, button_script_action_id: scriptId } = item;
    const run = () => this.run(item, itemId, makeWay);
    // A guest logs in first, and has to see the app for that.
    const isSiteAfterScript = scriptId && action === MenuAction.URL_EXTERNAL && this.authService.isLogged;
    await (isSiteAfterScript ? this.siteWindowService.openDuring(run) : run());
    this.$isRunning.set(false);
  }

  private async run(item: ContentItem, itemId: string, makeWay: () => Promise<unknown>): Promise<void> {
    const { button_action: action = '', button_action_param, button_script_action_id: scriptId } = item;
    try {
      if (scriptId) await this.trigger(scriptId, action, itemId);
    } catch (failure) {
      // The customer has read of the failure. Without an answer, he may have got the gift all the same.
      if (!isRefusal(failure)) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
      return;
    }
    // The article was closed meanwhile: nothing may open over what the customer does now.
    if (this.destroyRef.destroyed) return;
    await makeWayAndFollow(action, makeWay, () =>
      this.navigationActionService.doAction({ action, action_param: button_action_param }),
    );
  }

  private async trigger(scriptId: string, action: string, itemId: string): Promise<void> {
    if (!(await this.authService.suggestLoginIfUnlogged())) return;
    await this.contentShowStateService.sendButtonActionTrigger(scriptId, this.appLifetime);
    const isMainPageNext = action === MenuAction.HOME_AND_RELOAD;
    if (isMainPageNext) this.contentShowStateService.resetCache(itemId);
    // An action that leads to the main page loads it anew by itself.
    if (!isMainPageNext || this.destroyRef.destroyed)
      this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
  }
}
