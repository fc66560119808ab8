/*
 * Puts the same article and the same actions into a sheet, with the video allowed. The inherited
 * click handler calls the `leave` defined here.
 */
import { Component, inject } from '@angular/core';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { ACTION_STARTED } from '../../page/navigation-action/action-started';
import { ArticleComponent } from './article.component';
import { QuennivarContentShowComponent } from './quennivar-content-show.component';

@MarketingPageVisit('quennivar-content-modal')
@Component({
  selector: 'zk-quennivar-content-modal',
  imports: [ArticleComponent],
  template: '<app-article hasVideo />',
})
export class QuennivarContentModal extends QuennivarContentShowComponent {
  private readonly sheet = inject(SheetComponent);

  /** Closes the sheet first: a page would open beneath it. */
  protected override leave(): Promise<void> {
    // The promise must be returned, as the inherited actions wait for it before they open
    // anything.
    return this.sheet.closeItself(ACTION_STARTED);
  }
}
