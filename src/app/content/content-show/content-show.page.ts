/*
 * Loads the article named in the address and keeps it up to date while the page lives. Entering
 * the page asks for it without force, pulling down asks with force, and both go through the same
 * private method into the state service provided here. The content and button components read
 * their data from that same instance.
 */
import { Component, DestroyRef, ElementRef, computed, inject, input, viewChild } from '@angular/core';
import type { ViewWillEnter } from '@ionic/angular/common';
import { IonContent } from '@ionic/angular/ion-content';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { OrgService } from '../../core/org/org.service';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { ArticleButtonComponent } from './article-button.component';
import { ArticleButtonService } from './article-button.service';
import { ContentShowSkeletonComponent } from './content-show-skeleton.component';
import { ContentShowStateService } from './content-show-state.service';
import { DefaultContentShowComponent } from './default-content-show.component';
import { QuennivarContentShowComponent } from './quennivar-content-show.component';

/** One article on a page of its own, which menus and links lead to. */
@Component({
  selector: 'app-content-show',
  imports: [
    ArticleButtonComponent,
    BottomMenuComponent,
    ContentShowSkeletonComponent,
    DefaultContentShowComponent,
    ErrorPageComponent,
    IonContent,
    PageHeaderComponent,
    QuennivarContentShowComponent,
    RefresherComponent,
  ],
  providers: [ArticleButtonService, ContentShowStateService],
  templateUrl: './content-show.page.html',
  styleUrl: './content-show.page.scss',
})
export class ContentShowPage implements ViewWillEnter {
  /** It stands in the page's address. */
  readonly id = input.required<string>();

  protected readonly articleButtonService = inject(ArticleButtonService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly orgService = inject(OrgService);
  protected readonly contentShowStateService = inject(ContentShowStateService);

  /**
   * True only for a load with nothing to show yet. During a refresh the earlier article is still
   * in `$data`, so it stays on the screen instead of giving way to the placeholder.
   */
  protected readonly $isWaiting = computed(
    () => this.contentShowStateService.$loading() && !this.contentShowStateService.$data(),
  );
  /**
   * `read` asks for the DOM element, even if the reference stands on a component.
   */
  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  /**
   * Gets the query itself, not its value: a required query throws when it is read before the view
   * exists.
   */
  protected readonly $isAllowRefresher = isScrolledToTop(this.content);

  /**
   * Ionic calls this at each entry, also on return to a page it has kept alive, when `ngOnInit`
   * would not run again.
   */
  ionViewWillEnter(): void {
    void this.fetchContentItem();
  }

  /**
   * Failures are caught in `fetchContentItem`, so the refresher is hidden after an unsuccessful
   * load too. Without an event this is simply a forced load.
   */
  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    await this.fetchContentItem(true);
    event?.target.hideRefresher();
  }

  private async fetchContentItem(isForceCache = false): Promise<void> {
    const request = { itemId: this.id(), isForceCache, destroyRef: this.destroyRef };
    // The customer has been told why, and the page offers another try.
    await this.contentShowStateService.fetchContentItem(request).catch(() => undefined);
  }
}
