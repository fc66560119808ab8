import { Component, output } from '@angular/core';
import { VarTextPipe } from '../texts/var-text.pipe';

/** Stands in for a page's content that could not be loaded. */
@Component({
  selector: 'app-error-page',
  imports: [VarTextPipe],
  template: `
    <span class="app-icon app-icon-offline" aria-hidden="true"></span>
    <h2 [innerHTML]="'errorPageOffline.title' | var_text"></h2>
    <p [innerHTML]="'errorPageOffline.checkConnection' | var_text"></p>
    <p [innerHTML]="'errorPageOffline.sorryText' | var_text"></p>
    <button type="button" class="button button-main" (click)="repeatEvent.emit()">
      {{ 'errorPageOffline.tryAgain' | var_text }}
    </button>
  `,
  host: { class: 'empty-state error-state' },
})
export class ErrorPageComponent {
  readonly repeatEvent = output<void>();
}
