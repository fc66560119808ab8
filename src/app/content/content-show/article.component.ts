/*
 * Draws the article held by the `ContentShowStateService` that the surrounding sheet or page
 * provides, so it takes no article as input and stays empty while `$data` is null. A video wins
 * over pictures when the host has asked for videos and the state holds a player; failing that,
 * pictures are shown if they are allowed and there are some. The player's markup passes through
 * `safeHtml` and the text through `linkyHtmlExt` on the way to `innerHTML`.
 */
import { Component, booleanAttribute, inject, input } from '@angular/core';
import { OwnCssDirective } from '../../core/style/own-css.directive';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { PictureViewerComponent } from '../../page/picture-viewer/picture-viewer.component';
import { LinkyHtmlExtPipe } from '../custom-content/linky-html-ext.pipe';
import { ContentShowStateService } from './content-show-state.service';

/** What there is to see and to read of an article. Organisations style it by these classes. */
@Component({
  selector: 'app-article',
  imports: [LinkyHtmlExtPipe, OwnCssDirective, PictureViewerComponent, SafeHtmlPipe],
  template: `
    @if (contentShowStateService.$data(); as item) {
      <div [appOwnCss]="contentShowStateService.$customCss()">
        <div class="modal-content-wrapper content">
          @if (hasVideo() && contentShowStateService.$videoUrl(); as video) {
            <div
              class="sheet-picture content__video image-block"
              [style.aspect-ratio]="item.image_ratio || 1"
              [innerHTML]="video | safeHtml"
            ></div>
          } @else if (hasImages() && contentShowStateService.$images().length) {
            <div class="sheet-picture content__image">
              <app-picture-viewer [data]="item" [images]="contentShowStateService.$images()" />
            </div>
          }
          <div class="content__info content-item">
            @if (item.show_title) {
              <h2 class="content__title content-item-title">{{ item.title }}</h2>
            }
            <div
              class="rich-text content__description content-item-text"
              [innerHTML]="item.text | linkyHtmlExt"
            ></div>
          </div>
        </div>
      </div>
    }
  `,
  host: { class: 'own-page' },
})
export class ArticleComponent {
  /**
   * The sheets write a bare `hasVideo`, which `booleanAttribute` reads as true. The page
   * components leave it out, so an article with a player shows its pictures there.
   */
  readonly hasVideo = input(false, { transform: booleanAttribute });
  readonly hasImages = input(true);

  protected readonly contentShowStateService = inject(ContentShowStateService);
}
