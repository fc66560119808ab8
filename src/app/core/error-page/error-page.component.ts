import { Component, computed, inject, input, output } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { isRefusal } from '../api/records/api-response-envelope';
import { NetworkStateService } from '../network/network-state.service';
import { VarTextPipe } from '../texts/var-text.pipe';
import { WordsPipe } from '../texts/words.pipe';

/**
 * Stands in for content that could not be loaded, and is all that the customer hears of it. Another way out than a
 * further try is a button in it.
 */
@Component({
  selector: 'app-error-page',
  imports: [VarTextPipe, WordsPipe],
  template: `
    <span class="app-icon app-icon-offline" aria-hidden="true"></span>
    <h2 [innerHTML]="'errorPageOffline.title' | var_text | words"></h2>
    @if ($refusal(); as refusal) {
      <p [innerHTML]="refusal | words"></p>
    } @else {
      <p [innerHTML]="'errorPageOffline.checkConnection' | var_text | words"></p>
      <p [innerHTML]="'errorPageOffline.sorryText' | var_text | words"></p>
    }
    <button type="button" class="button button-main" (click)="repeatEvent.emit()">
      {{ 'errorPageOffline.tryAgain' | var_text }}
    </button>
    <ng-content />
  `,
  host: { class: 'empty-state error-state' },
})
export class ErrorPageComponent {
  /** What the request has come back with: the backend may say itself why there is nothing to see. */
  readonly failure = input<unknown>();
  /** A tap, or the connection is back: then nobody should have to ask for what it had taken. */
  readonly repeatEvent = output<void>();

  protected readonly $refusal = computed(() => {
    const failure = this.failure();
    return isRefusal(failure) ? failure.error_description : null;
  });

  constructor() {
    inject(NetworkStateService)
      .returned()
      .pipe(takeUntilDestroyed())
      .subscribe(() => this.repeatEvent.emit());
  }
}
