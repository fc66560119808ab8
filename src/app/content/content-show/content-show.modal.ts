/*
 * Loads an article by its id when the sheet is created and hands taps on its button to
 * `ArticleButtonService`. Both services are provided here, so the components inside the sheet
 * share this article, while another sheet opened above it has its own.
 */
import { Component, DestroyRef, OnInit, computed, inject, input, viewChild } from '@angular/core';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { OrgService } from '../../core/org/org.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
import { ArticleButtonComponent } from './article-button.component';
import { ArticleButtonService } from './article-button.service';
import { ContentShowSkeletonComponent } from './content-show-skeleton.component';
import { ContentShowStateService } from './content-show-state.service';
import { DefaultContentModal } from './default-content.modal';
import { QuennivarContentModal } from './quennivar-content.modal';

/** One article over the page that has led to it. */
@MarketingPageVisit('content-show-modal')
@Component({
  selector: 'app-content-show-modal',
  imports: [
    ArticleButtonComponent,
    ContentShowSkeletonComponent,
    DefaultContentModal,
    ErrorPageComponent,
    QuennivarContentModal,
    SheetComponent,
  ],
  providers: [ArticleButtonService, ContentShowStateService],
  templateUrl: './content-show.modal.html',
})
export class ContentShowModal implements OnInit {
  readonly itemId = input('');
  readonly vaskelineDisableImg = input(false);

  protected readonly articleButtonService = inject(ArticleButtonService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly orgService = inject(OrgService);
  protected readonly contentShowStateService = inject(ContentShowStateService);
  private readonly sheet = viewChild.required(SheetComponent);

  /**
   * Before the article is there, `?? {}` leaves both fields undefined and there is no button. An
   * action without words gives a button only where `isQuennivar` holds; words without an action
   * give none anywhere.
   */
  protected readonly $hasButton = computed(() => {
    const { button_action, button_text } = this.contentShowStateService.$data() ?? {};
    // Some organisations draw its words by their own style.
    return !!button_action && (!!button_text || !this.orgService.isQuennivar);
  });

  /**
   * Inputs are set by now, which they are not in the constructor. A later change of `itemId` does
   * not start a load by itself.
   */
  ngOnInit(): void {
    void this.fetchContentItem();
  }

  /**
   * Closing is passed along as a callback, because it has to wait for the gift and come before the
   * action. The result tells whoever opened the sheet that the customer is being led elsewhere.
   */
  protected clickButtonEvent(): void {
    void this.articleButtonService.press(this.itemId(), () => this.sheet().closeItself(ACTION_STARTED));
  }

  protected async fetchContentItem(): Promise<void> {
    const request = { itemId: this.itemId(), isForceCache: false, destroyRef: this.destroyRef };
    // The sheet says why, and offers another try.
    await this.contentShowStateService.fetchContentItem(request).catch(() => undefined);
  }
}
