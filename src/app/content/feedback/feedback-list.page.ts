import { Component, input } from '@angular/core';
import { IonContent } from '@ionic/angular/ion-content';
import { readMoment } from '../../core/texts/backend-date';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { FeedbackListLoaderTarget } from './feedback-list.resolver';

/** What the customer has thought of his visits and orders so far. */
@Component({
  selector: 'app-feedback',
  imports: [BottomMenuComponent, DatexPipe, IonContent, PageHeaderComponent],
  template: `
    <app-page-header textKey="rating.header.title" />
    <ion-content data-qa-feedback-list-page="body">
      <div class="page-blocks" tabindex="0">
        @for (entry of data().list; track $index) {
          <article class="card rating-block">
            <header class="rating-title">
              <div class="rating-title-left">
                @if (entry.date) {
                  <p>
                    <span class="app-icon app-icon-date"></span
                    >{{ (readMoment(entry.date) | datex: 'dd.MM.yyyy') ?? entry.date }}
                  </p>
                }
                @if (entry.sale_poin_name) {
                  <p><span class="app-icon app-icon-placeholder"></span>{{ entry.sale_poin_name }}</p>
                }
              </div>
              <b class="rating-title-right"><span class="unseen">Оценка </span>{{ entry.rating }}</b>
            </header>
            @if (entry.message) {
              <p class="rating-body">{{ entry.message }}</p>
            }
          </article>
        } @empty {
          <div class="empty-state">
            <span class="app-icon app-icon-comment" aria-hidden="true"></span>
            <h2>Отзывов пока нет</h2>
          </div>
        }
      </div>
    </ion-content>
    <app-bottom-menu />
  `,
  styleUrl: './feedback-list.page.scss',
})
export class FeedbackListPage {
  readonly data = input.required<FeedbackListLoaderTarget>();

  protected readonly readMoment = readMoment;
}
