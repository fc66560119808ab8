/*
 * Shows an article without its video and answers taps as a page does: `close-window` leads to the
 * main page, as there is no sheet to close. For the same reason `place` has no `leave`.
 */
import { Component, inject } from '@angular/core';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ArticleComponent } from './article.component';
import { DefaultContentBase } from './default-content.base';

/** An article on a page of its own. */
@Component({
  selector: 'app-default-content-show',
  imports: [ArticleComponent],
  template: '<app-article />',
})
export class DefaultContentShowComponent extends DefaultContentBase {
  private readonly navigationService = inject(NavigationService);

  protected readonly place = {
    parentMarks: [],
    ownMarks: { 'close-window': () => this.navigationService.main() },
  };
}
