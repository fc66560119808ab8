import { Component, ElementRef, OnDestroy, inject, input, output, signal, viewChild } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { SafePipe } from '../../core/navigation/safe.pipe';
import { KeyboardHelperService } from '../keyboard-helper.service';

/** What a bank's page tells the app around it: how a payment ended, or which card is registered. */
export interface BankMessage {
  success?: unknown;
  /** The card's id at the bank. */
  card_id?: string | number;
  /** Why it is not registered. */
  error_description?: string;
}

/** A page of the bank inside a sheet. Only this page is listened to, whoever else sends messages to the app. */
@Component({
  selector: 'app-bank-frame',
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
    /* All that the sheet has, up to its edges. The tag's name outweighs the rule that keeps a sheet's parts whole. */
    :host(app-bank-frame) {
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
  host: { '(window:message)': 'readMessage($event)' },
})
export class BankFrameComponent implements OnDestroy {
  readonly url = input<string | null>();
  readonly label = input.required<string>();
  readonly messageEvent = output<BankMessage>();

  protected readonly $isLoaded = signal(false);
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');
  private readonly keyboard = inject(KeyboardHelperService);

  ngOnDestroy(): void {
    this.keyboard.hideKeyboard();
  }

  protected readMessage({ source, data }: MessageEvent<unknown>): void {
    if (!source || source !== this.frame()?.nativeElement.contentWindow) return;
    const message = parse(data);
    if (typeof message === 'object' && message !== null) this.messageEvent.emit(message);
  }
}

/** Pages also send what is meant for others. */
function parse(data: unknown): unknown {
  try {
    return JSON.parse(String(data));
  } catch {
    return null;
  }
}
