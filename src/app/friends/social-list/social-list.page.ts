import { AsyncPipe } from '@angular/common';
import { Component, DestroyRef, ElementRef, OnInit, inject, viewChild } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { VarTextReactivePipe } from '../../core/texts/var-text-reactive.pipe';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { MessagesButtonComponent } from '../../page/messages-button/messages-button.component';
import { BackButtonComponent } from '../../page/page-header/back-button.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { isScrolledToTop } from '../../page/refresher/is-scrolled-to-top';
import { RefresherComponent } from '../../page/refresher/refresher.component';
import { SocialListItemComponent } from './social-list-item.component';
import { SocialListSkeletonComponent } from './social-list-skeleton.component';
import { SocialListStateService } from './social-list-state.service';

/** Where else the organisation can be found. */
@Component({
  selector: 'app-social-list-page',
  imports: [
    AsyncPipe,
    BackButtonComponent,
    BottomMenuComponent,
    ErrorPageComponent,
    IonContent,
    MessagesButtonComponent,
    PageHeaderComponent,
    RefresherComponent,
    SocialListItemComponent,
    SocialListSkeletonComponent,
    VarTextReactivePipe,
  ],
  providers: [SocialListStateService],
  template: `
    <div class="header" data-qa-social-header="header">
      <app-page-header data-qa-social-header="toolbar">
        <app-back-button slot="start" data-qa-social-header="back-button" />
        <span slot="title" data-qa-social-header="title">{{
          'social.header.title' | var_text_reactive | async
        }}</span>
        <app-messages-button slot="end" data-qa-social-header="message-button" />
      </app-page-header>
    </div>
    <ion-content #content [scrollEvents]="true" data-qa-social-list="content">
      <app-refresher [allowRefresher]="$isAllowRefresher()" (onRefresh)="doRefresh($event)" />
      <div class="page-blocks">
        @if (socialListStateService.$list().length) {
          <div role="list" class="card" data-qa-social-list="list">
            @for (social of socialListStateService.$list(); track $index) {
              <app-social-list-item
                role="listitem"
                data-qa-social-list="item"
                [social]="social"
                [isExternal]="socialListStateService.$isExternal()"
              />
            }
          </div>
        } @else if (socialListStateService.$loading()) {
          <app-social-list-skeleton />
        } @else if (socialListStateService.$isErrorResponse()) {
          <app-error-page [failure]="socialListStateService.$failure()" (repeatEvent)="doRefresh()" />
        } @else {
          <div class="empty-state">
            <span class="app-icon app-icon-social" aria-hidden="true"></span>
            <h2>Здесь пока ничего нет</h2>
          </div>
        }
      </div>
    </ion-content>
    <app-bottom-menu data-qa-social-list="bottom-menu" />
  `,
  styles: '.header { display: contents; }',
})
export class SocialListPage implements OnInit {
  private readonly destroyRef = inject(DestroyRef);
  protected readonly socialListStateService = inject(SocialListStateService);

  private readonly content = viewChild.required<string, ElementRef<HTMLElement>>('content', {
    read: ElementRef,
  });
  protected readonly $isAllowRefresher = isScrolledToTop(this.content);

  ngOnInit(): void {
    void this.fetchSocialList();
  }

  protected async doRefresh(event?: { target: RefresherComponent }): Promise<void> {
    await this.fetchSocialList(true);
    event?.target.hideRefresher();
  }

  private async fetchSocialList(isForceCache = false): Promise<void> {
    // The page says so itself, and offers another try.
    await this.socialListStateService.fetchSocialList(isForceCache, this.destroyRef).catch(() => undefined);
  }
}
