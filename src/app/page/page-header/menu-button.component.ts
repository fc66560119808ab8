import { Component, computed, inject } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { IonMenuToggle } from '@ionic/angular/ion-menu-toggle';
import { StyleStateService } from '../../core/style/style-state.service';

/** Opens the side menu: on the page that the app begins with, in place of the way back. */
@Component({
  selector: 'app-menu-button',
  imports: [IonMenuToggle],
  template: `
    <ion-menu-toggle menu="left" [autoHide]="false">
      <button
        #button
        type="button"
        class="icon-button"
        aria-label="Боковое меню"
        data-qa-side-menu="button"
        (click)="takeFocusBack(button)"
      >
        @if ($changedBurgerIcon()) {
          <span class="icon-menu"></span>
        } @else {
          <span class="app-icon app-icon-menu" aria-hidden="true"></span>
        }
      </button>
    </ion-menu-toggle>
  `,
  styles: '.icon-menu { width: 25px; height: 25px; }',
})
export class MenuButtonComponent {
  private readonly $style = toSignal(inject(StyleStateService).styleState$, { requireSync: true });
  /** The organisation's own style may draw the icon. */
  protected readonly $changedBurgerIcon = computed(() => !!this.$style().customCss?.includes('icon-menu'));

  /** Gives the focus back to the button when the drawer closes: a keyboard would begin at the top of the page. */
  protected takeFocusBack(button: HTMLButtonElement): void {
    // The toolkit still holds the focus in the drawer while it tells that it has closed.
    const focus = () => setTimeout(() => button.focus());
    document.addEventListener('ionDidClose', focus, { once: true });
  }
}
