import {
  Component,
  DestroyRef,
  EnvironmentInjector,
  OnInit,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { isRefusal } from '../../core/api/records/api-response-envelope';
import { AuthService } from '../../core/auth/auth.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaIdDirective } from '../../core/metrica/metrica-id.directive';
import { SiteWindowService } from '../../core/navigation/site-window.service';
import { OrgService } from '../../core/org/org.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { OwnCssDirective } from '../../core/style/own-css.directive';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
import { makeWayAndFollow } from '../../page/navigation-action/make-way-and-follow';
import { MenuAction } from '../../page/navigation-action/menu-action';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';
import { MainPageUpdateStateService } from '../../state/main-page/main-page-update-state.service';
import type { ContentItem } from './content-item';
import { ContentShowSkeletonComponent } from './content-show-skeleton.component';
import { ContentShowStateService } from './content-show-state.service';
import { DefaultContentModal } from './default-content.modal';
import { QuennivarContentModal } from './quennivar-content.modal';

/** One article over the page that has led to it. */
@MarketingPageVisit('content-show-modal')
@Component({
  selector: 'app-content-show-modal',
  imports: [
    ContentShowSkeletonComponent,
    DefaultContentModal,
    ErrorPageComponent,
    MetricaIdDirective,
    OwnCssDirective,
    QuennivarContentModal,
    SheetComponent,
  ],
  providers: [ContentShowStateService],
  templateUrl: './content-show.modal.html',
  styles: `
    /* The article's style may place its button anywhere. */
    footer {
      contain: layout paint;
    }

    /* The colours that it gives the article are not the footer's. */
    .own-look {
      display: contents;
    }

    .content__action {
      display: grid;
      flex: 1;
    }
  `,
})
export class ContentShowModal implements OnInit {
  readonly itemId = input('');
  readonly vaskelineDisableImg = input(false);

  private readonly authService = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);
  /** The backend gives a gift also when the sheet closes before its answer. */
  private readonly appLifetime = inject(EnvironmentInjector).get(DestroyRef);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly navigationActionService = inject(NavigationActionService);
  protected readonly orgService = inject(OrgService);
  private readonly siteWindowService = inject(SiteWindowService);
  protected readonly contentShowStateService = inject(ContentShowStateService);
  private readonly sheet = viewChild.required(SheetComponent);

  protected readonly $button = computed(() => {
    const { button_action, button_text, button_element_code } = this.contentShowStateService.$data() ?? {};
    // Some organisations draw its words by their own style.
    const isShown = button_action && (button_text || !this.orgService.isQuennivar);
    return isShown ? { text: button_text, code: button_element_code } : null;
  });
  /** From the tap to its answer: a second tap must not ask for a second gift. */
  protected readonly $isBusy = signal(false);

  ngOnInit(): void {
    void this.fetchContentItem();
  }

  protected async clickButtonEvent(): Promise<void> {
    const item = this.contentShowStateService.$data();
    if (!item || this.$isBusy()) return;
    this.$isBusy.set(true);
    const { button_action: action, button_script_action_id: scriptId } = item;
    // A guest logs in first, and has to see the app for that.
    const isSiteAfterScript = scriptId && action === MenuAction.URL_EXTERNAL && this.authService.isLogged;
    if (isSiteAfterScript) await this.siteWindowService.openDuring(() => this.runButton(item));
    else await this.runButton(item);
  }

  private async runButton(item: ContentItem): Promise<void> {
    const { button_action: action = '', button_action_param, button_script_action_id: scriptId } = item;
    try {
      if (scriptId) await this.processScriptAction(scriptId, action);
    } catch (failure) {
      // The customer knows, and may try again.
      this.$isBusy.set(false);
      // Without an answer he may have the gift all the same.
      if (!isRefusal(failure)) this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
      return;
    }
    // Whoever has closed it meanwhile is busy with something else.
    if (this.destroyRef.destroyed) return;
    await makeWayAndFollow(
      action,
      () => this.sheet().closeItself(ACTION_STARTED),
      () => this.navigationActionService.doAction({ action, action_param: button_action_param }),
    );
  }

  protected async fetchContentItem(): Promise<void> {
    const request = { itemId: this.itemId(), isForceCache: false, destroyRef: this.destroyRef };
    // The sheet says why, and offers another try.
    await this.contentShowStateService.fetchContentItem(request).catch(() => undefined);
  }

  private async processScriptAction(scriptId: string, action: string): Promise<void> {
    if (!(await this.authService.suggestLoginIfUnlogged())) return;
    await this.contentShowStateService.sendButtonActionTrigger(scriptId, this.appLifetime);
    const isMainPageNext = action === MenuAction.HOME_AND_RELOAD;
    if (isMainPageNext) this.contentShowStateService.resetCache(this.itemId());
    // That action has the main page loaded anew by itself.
    if (!isMainPageNext || this.destroyRef.destroyed)
      this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
  }
}
