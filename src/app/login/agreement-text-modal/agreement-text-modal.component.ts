import { Component, computed, inject, input } from '@angular/core';
import { Subject } from 'rxjs';
import { NavigationService } from '../../core/navigation/navigation.service';
import { ModalSwipeToCloseDirective } from '../../core/overlay/modal-swipe-to-close.directive';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** A long text of the organisation, such as its consent to the use of personal data. */
@Component({
  selector: 'app-agreement-text-modal',
  imports: [ModalSwipeToCloseDirective, SafeHtmlPipe, VarTextPipe],
  template: `
    <div
      class="sheet-content"
      appModalSwipeToClose
      [viewWillEnterEvent]="viewWillEnterEvent$"
      data-qa-personal-data-agreement="body"
    >
      @if (text()) {
        <div class="rich-text" [innerHTML]="text() | safeHtml"></div>
      } @else {
        <div class="empty-state">
          <p>{{ 'global.baseErrorText' | var_text }}</p>
        </div>
      }
    </div>
    <footer class="sheet-footer">
      <button
        type="button"
        class="button button-main"
        data-qa-personal-data-agreement="closeButton"
        (click)="close()"
      >
        {{ 'global.closeLabel' | var_text }}
      </button>
    </footer>
  `,
})
export class AgreementTextModalComponent {
  readonly $agreementTextPath = input('');

  private readonly navigationService = inject(NavigationService);
  private readonly variablesStateService = inject(VariablesStateService);

  protected readonly viewWillEnterEvent$ = new Subject<void>();
  protected readonly text = computed(() => this.variablesStateService.getVariable(this.$agreementTextPath()));

  ionViewWillEnter(): void {
    this.viewWillEnterEvent$.next();
  }

  protected close(): void {
    void this.navigationService.closeModal();
  }
}
