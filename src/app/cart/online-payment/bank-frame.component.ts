import { Component, OnDestroy, inject, input, output, viewChild } from '@angular/core';
import { PageFrameComponent } from '../../core/navigation/page-frame.component';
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
  imports: [PageFrameComponent],
  template: '<app-page-frame [url]="url()" [label]="label()" />',
  styles: ':host { display: contents }',
  host: { '(window:message)': 'readMessage($event)' },
})
export class BankFrameComponent implements OnDestroy {
  readonly url = input<string | null>();
  readonly label = input.required<string>();
  readonly messageEvent = output<BankMessage>();

  private readonly page = viewChild.required(PageFrameComponent);
  private readonly keyboardHelperService = inject(KeyboardHelperService);

  ngOnDestroy(): void {
    this.keyboardHelperService.hideKeyboard();
  }

  protected readMessage(event: MessageEvent<unknown>): void {
    if (!this.page().isSenderOf(event)) return;
    const message = parse(event.data);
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
