/*
 * Shows a page from another address in a frame, with a spinner over it until the frame reports a
 * load. The address passes through `SafePipe` on its way into the frame, and `isSenderOf` lets the
 * owner match incoming messages to that frame.
 */
import { Component, ElementRef, input, signal, viewChild } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { SafePipe } from './safe.pipe';

/** A page of others inside a sheet, up to its edges. */
@Component({
  selector: 'app-page-frame',
  imports: [IonSpinner, SafePipe],
  template: `
    @if (url(); as address) {
      <iframe
        #frame
        allow="payment"
        [src]="address | safe"
        [title]="label()"
        (load)="$isLoaded.set(!!frame.src)"
      ></iframe>
    }
    @if (!$isLoaded()) {
      <ion-spinner aria-label="Загрузка" />
    }
  `,
  styles: `
    /* Takes all the height of the sheet. The tag's name makes it outweigh the sheet's own rule for its parts. */
    :host(app-page-frame) {
      position: relative;
      flex: 1 0 320px;
      margin: 0 calc(-1 * var(--space-16)) calc(-1 * var(--space-24));
    }

    iframe {
      position: absolute;
      width: 100%;
      height: 100%;
      border: 0;
    }

    ion-spinner {
      position: absolute;
      inset: 0;
      margin: auto;
    }
  `,
})
export class PageFrameComponent {
  /**
   * Without an address no frame is drawn and the spinner stays.
   */
  readonly url = input<string | null>();
  readonly label = input.required<string>();

  protected readonly $isLoaded = signal(false);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');

  /** Tells this page, and those that it shows inside itself, from all others that send messages to the app. */
  isSenderOf({ source }: MessageEvent): boolean {
    const page = this.frame()?.nativeElement.contentWindow;
    let sender = source as Window | null;
    // Climbs from the sender through its parents. The topmost window is its own parent, so the
    // climb must end there or it would never stop. With no frame, `page` is undefined and the
    // answer is false.
    while (sender && sender !== page) sender = sender === sender.parent ? null : sender.parent;
    return !!sender;
  }
}
