/*
 * Looks up a text by the key it is given and shows it as formatted HTML in a sheet. If the lookup
 * gives nothing, a general error text takes its place, so the sheet is never blank without a
 * reason. The button closes the sheet through its template reference.
 */
import { Component, computed, inject, input } from '@angular/core';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { VariablesStateService } from '../../core/texts/variables-state.service';

/** A long text of the organisation, such as its consent to the use of personal data. */
@Component({
  selector: 'app-agreement-text-modal',
  imports: [SafeHtmlPipe, SheetComponent, VarTextPipe],
  template: `
    <app-sheet #sheet closeBy="none" label="Соглашение">
      @if (text()) {
        <div class="rich-text" data-qa-personal-data-agreement="body" [innerHTML]="text() | safeHtml"></div>
      } @else {
        <div class="empty-state">
          <p>{{ 'global.baseErrorText' | var_text }}</p>
        </div>
      }
      <footer>
        <button
          type="button"
          class="button"
          data-qa-personal-data-agreement="closeButton"
          (click)="sheet.close()"
        >
          {{ 'global.closeLabel' | var_text }}
        </button>
      </footer>
    </app-sheet>
  `,
})
export class AgreementTextModalComponent {
  /**
   * The key of a text, such as 'agreement.newsletter', not the text itself.
   */
  readonly $agreementTextPath = input('');
  private readonly variablesStateService = inject(VariablesStateService);
  /**
   * Looks the text up again when the key changes. An empty result switches the template to the
   * error text.
   */
  protected readonly text = computed(() => this.variablesStateService.getVariable(this.$agreementTextPath()));
}
