import { Component, DestroyRef, OnInit, computed, inject, input, viewChild } from '@angular/core';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { MetricaIdDirective } from '../../core/metrica/metrica-id.directive';
import { OrgService } from '../../core/org/org.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { OwnCssDirective } from '../../core/style/own-css.directive';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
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
    ContentShowSkeletonComponent,
    DefaultContentModal,
    ErrorPageComponent,
    MetricaIdDirective,
    OwnCssDirective,
    QuennivarContentModal,
    SheetComponent,
  ],
  providers: [ArticleButtonService, ContentShowStateService],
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

  protected readonly articleButtonService = inject(ArticleButtonService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly orgService = inject(OrgService);
  protected readonly contentShowStateService = inject(ContentShowStateService);
  private readonly sheet = viewChild.required(SheetComponent);

  protected readonly $button = computed(() => {
    const { button_action, button_text, button_element_code } = this.contentShowStateService.$data() ?? {};
    // Some organisations draw its words by their own style.
    const isShown = button_action && (button_text || !this.orgService.isQuennivar);
    return isShown ? { text: button_text, code: button_element_code } : null;
  });

  ngOnInit(): void {
    void this.fetchContentItem();
  }

  protected clickButtonEvent(): void {
    void this.articleButtonService.press(this.itemId(), () => this.sheet().closeItself(ACTION_STARTED));
  }

  protected async fetchContentItem(): Promise<void> {
    const request = { itemId: this.itemId(), isForceCache: false, destroyRef: this.destroyRef };
    // The sheet says why, and offers another try.
    await this.contentShowStateService.fetchContentItem(request).catch(() => undefined);
  }
}
