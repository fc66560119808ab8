import { AsyncPipe } from '@angular/common';
import { Component, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ModalSwipeToCloseDirective } from '../../core/overlay/modal-swipe-to-close.directive';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextReactivePipe } from '../../core/texts/var-text-reactive.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';

/** The terms that a customer accepts by going on with a login. */
@MarketingPageVisit('agreement-modal')
@Component({
  selector: 'app-agreement-page',
  imports: [AsyncPipe, ModalSwipeToCloseDirective, SafeHtmlPipe, VarTextPipe, VarTextReactivePipe],
  template: `
    <div class="sheet-content" appModalSwipeToClose [viewWillEnterEvent]="viewWillEnterEvent$">
      <h2>{{ 'agreement.header.title' | var_text_reactive | async }}</h2>
      <div class="rich-text" [innerHTML]="'agreement.content' | var_text_reactive | async | safeHtml"></div>
    </div>
    <footer class="sheet-footer">
      <button type="button" class="button button-main" (click)="close()">
        {{ 'global.closeLabel' | var_text }}
      </button>
    </footer>
  `,
  styles: `
    h2 {
      margin-bottom: var(--space-16);
      text-align: center;
    }
  `,
})
export class AgreementPage {
  protected readonly viewWillEnterEvent$ = new Subject<void>();
  private readonly navigation = inject(NavigationService);

  ionViewWillEnter(): void {
    this.viewWillEnterEvent$.next();
  }

  protected close(): void {
    void this.navigation.closeModal();
  }
}
