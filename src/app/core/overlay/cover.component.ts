import { Component, ElementRef, afterRenderEffect, inject, input, viewChild } from '@angular/core';

/**
 * Lies over everything, sheets and alerts included, also over those that open later. Beneath it the app waits
 * untouched and out of reach, and whoever was typing there finds his place again.
 */
@Component({
  selector: 'app-cover',
  template: `
    <dialog
      #dialog
      tabindex="-1"
      [attr.aria-labelledby]="labelledBy()"
      (cancel)="$event.preventDefault()"
      (close)="follow()"
    >
      @if (isOpen()) {
        <ng-content />
      }
    </dialog>
  `,
  styleUrl: './cover.component.scss',
})
export class CoverComponent {
  readonly isOpen = input.required<boolean>();
  /** Id of the text that tells what it is about. */
  readonly labelledBy = input.required<string>();
  private readonly dialog = viewChild.required<ElementRef<HTMLDialogElement>>('dialog');
  private readonly host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;

  constructor() {
    afterRenderEffect((onCleanup) => {
      this.follow();
      if (!this.isOpen()) return;
      window.addEventListener('keydown', swallowEscape, true);
      this.announce('coverDidOpen');
      onCleanup(() => {
        window.removeEventListener('keydown', swallowEscape, true);
        this.announce('coverDidClose');
      });
    });
  }

  /** Browsers let their back button or a second "Escape" close any dialog. */
  protected follow(): void {
    const { nativeElement: dialog } = this.dialog();
    if (this.isOpen() === dialog.open) return;
    if (!this.isOpen()) return dialog.close();
    dialog.showModal();
    // The browser has put the focus on the first button, as if the customer had gone there.
    dialog.focus();
  }

  /** For whoever leads the phone's back button, which must not reach what lies beneath. */
  private announce(name: string): void {
    this.host.dispatchEvent(new Event(name, { bubbles: true }));
  }
}

/** The toolkit would close the sheet beneath the cover. */
function swallowEscape(event: KeyboardEvent): void {
  if (event.key !== 'Escape') return;
  event.preventDefault();
  event.stopPropagation();
}
