/*
 * Shows the customer's ratings as cards, or an empty page that offers to write the first one. The
 * loaded data comes in as the `data` input; a callback given to it in `ngOnInit` copies its list
 * into `$list`, which the template draws. When FeedbackThanksService tells of a sent feedback, the
 * page asks the same data to reload, so it keeps no copy of its own to patch.
 */
import { Component, OnInit, inject, input, signal } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { IonContent } from '@ionic/angular/ion-content';
import { EmptyPageComponent } from '../../core/error-page/empty-page.component';
import { NavigationService } from '../../core/navigation/navigation.service';
import { readMoment } from '../../core/texts/backend-date';
import { DatexPipe } from '../../core/texts/datex.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { BottomMenuComponent } from '../../page/bottom-menu/bottom-menu.component';
import { BackButtonComponent } from '../../page/page-header/back-button.component';
import { PageHeaderComponent } from '../../page/page-header/page-header.component';
import { type BrandRatingEntry, FeedbackListLoaderTarget } from './feedback-list.resolver';
import { FeedbackThanksService } from './feedback-thanks.service';

/** What the customer has thought of his visits and orders so far. */
@Component({
  selector: 'app-feedback',
  imports: [
    BackButtonComponent,
    BottomMenuComponent,
    DatexPipe,
    EmptyPageComponent,
    IonContent,
    PageHeaderComponent,
    VarTextPipe,
  ],
  template: `
    <app-page-header textKey="rating.header.title">
      <app-back-button slot="start" data-qa-feedback-list-page="back-button" />
    </app-page-header>
    <ion-content data-qa-feedback-list-page="body">
      <div class="page-blocks" tabindex="0">
        @for (entry of $list(); track $index) {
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
          <app-empty-page
            icon="comment"
            heading="Отзывов пока нет"
            [nextStep]="'modal.feedbackAdd.header.text' | var_text"
            (nextStepEvent)="navigationService.openFeedbackAddModal()"
          />
        }
      </div>
    </ion-content>
    <app-bottom-menu />
  `,
  styleUrl: './feedback-list.page.scss',
})
export class FeedbackListPage implements OnInit {
  readonly data = input.required<FeedbackListLoaderTarget>();

  protected readonly navigationService = inject(NavigationService);
  /**
   * A template reaches only members of its class, hence the field for an imported function. Where
   * the date pipe gives nothing for the moment read, the template shows the backend's own text
   * instead.
   */
  protected readonly readMoment = readMoment;
  /**
   * Written only by the callback in `ngOnInit`. While it is empty, also before that callback has
   * run, the template shows the empty page.
   */
  protected readonly $list = signal<BrandRatingEntry[]>([]);

  constructor() {
    // Has to stay in the constructor: `takeUntilDestroyed` without an argument needs an injection
    // context and throws elsewhere. The required input has no value yet at this point, so `data()`
    // is read only once a feedback has been sent.
    inject(FeedbackThanksService)
      .feedbackSent$.pipe(takeUntilDestroyed())
      .subscribe(() => void this.data().reload());
  }

  ngOnInit(): void {
    // The first hook in which the required input can be read.
    this.data().onLoad(({ list }) => this.$list.set(list));
  }
}
