/*
 * Renders an article's button from the shared article state and reports taps to its parent,
 * without carrying out the action itself. The parent answers pressEvent, and the busy mark comes
 * back through ArticleButtonService. That service is provided neither here nor in root, so an
 * ancestor has to provide it.
 */
import { Component, inject, output } from '@angular/core';
import { MetricaIdDirective } from '../../core/metrica/metrica-id.directive';
import { OwnCssDirective } from '../../core/style/own-css.directive';
import { ArticleButtonService } from './article-button.service';
import { ContentShowStateService } from './content-show-state.service';

/** What an article offers, at the foot of its sheet or page. Its style reaches this part, too. */
@Component({
  selector: 'footer[app-article-button]',
  imports: [MetricaIdDirective, OwnCssDirective],
  template: `
    @let item = contentShowStateService.$data();
    <div [appOwnCss]="contentShowStateService.$customCss()">
      <div class="content">
        <div class="content__action content-action">
          <button
            id="content-button"
            type="button"
            class="button button-main content__button"
            [appMetricaId]="item?.button_element_code"
            [attr.aria-busy]="articleButtonService.$isBusy()"
            [attr.aria-label]="item?.button_text ? null : 'Продолжить'"
            (click)="pressEvent.emit()"
          >
            {{ item?.button_text }}
          </button>
        </div>
      </div>
    </div>
  `,
  styles: `
    /* That style may place the button anywhere. */
    :host {
      contain: layout paint;
    }

    /* The colours that it gives the article are not the footer's. */
    div:not(.content__action) {
      display: contents;
    }

    .content__action {
      display: grid;
      flex: 1;
    }
  `,
})
export class ArticleButtonComponent {
  /**
   * aria-busy does not disable the button, so a second tap still emits; ArticleButtonService.press
   * returns early while a run is going on.
   */
  readonly pressEvent = output();

  /**
   * Has to be the instance whose press is called, or the button would not show as busy.
   */
  protected readonly articleButtonService = inject(ArticleButtonService);
  /**
   * Its data may be missing, hence the optional chaining in the template; the button then has no
   * text and takes its name from the aria-label.
   */
  protected readonly contentShowStateService = inject(ContentShowStateService);
}
