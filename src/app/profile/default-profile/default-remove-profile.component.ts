/*
 * Shows a muted line of text with a button and tells the parent when it is pressed. It neither
 * asks for confirmation nor removes the account itself; both are left to the listener. The
 * button's `::after` widens the tap area by 13px above and below and 8px at the sides without
 * moving the text.
 */
import { Component, output } from '@angular/core';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { WordsPipe } from '../../core/texts/words.pipe';

/** After everything else, and quiet: nobody removes his account by mistake. */
@Component({
  selector: 'app-default-remove-profile',
  imports: [VarTextPipe, WordsPipe],
  template: `
    <span [innerHTML]="'profile.removeProfile.message' | var_text | words"></span>&ngsp;
    <button type="button" data-qa-edit-profile-page="removeProfileButton" (click)="removeProfile.emit()">
      {{ 'profile.removeProfile.btnLabel' | var_text }}
    </button>
  `,
  styles: `
    :host {
      display: block;
      color: var(--color-text-muted);
      font-size: var(--text-s);
      text-align: center;
    }

    button {
      position: relative;
      color: var(--color-danger);
      text-decoration: underline;
      text-underline-offset: 3px;
    }

    button::after {
      content: '';
      position: absolute;
      inset: -13px -8px;
    }
  `,
})
export class DefaultRemoveProfileComponent {
  readonly removeProfile = output<void>();
}
