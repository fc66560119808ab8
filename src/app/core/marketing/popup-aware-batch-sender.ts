import { DestroyRef, Injectable, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { filter, fromEvent } from 'rxjs';
import { GlobalWindowToken } from '../start/tokens';
import { EventSender } from './event-sender';
import { FormOutboxService } from './form-outbox.service';
import type { EcomEvent } from './marketing-events.records';

const PAUSE_MS = 1000;
/**
 * How long an event waits. Most come with a tap, and what it asks for comes first: cheap phones have no time for a
 * request beside it.
 */
const DELAY_MS = 300;

/**
 * Sends events that come close together in one request, with the first one after a pause. Whatever still waits goes
 * along with the presence ping.
 */
@Injectable({ providedIn: 'root' })
export class PopupAwareBatchSender {
  private readonly formOutboxService = inject(FormOutboxService);
  private readonly sender = inject(EventSender);
  private batch: EcomEvent[] = [];
  private lastEventAt = -Infinity;
  private timer?: ReturnType<typeof setTimeout>;

  constructor() {
    inject(DestroyRef).onDestroy(() => clearTimeout(this.timer));
    const { document } = inject(GlobalWindowToken);
    // Phones end an app that they don't show without telling it, such as while its customer pays in that of his bank.
    fromEvent(document, 'visibilitychange')
      .pipe(
        filter(() => document.hidden),
        takeUntilDestroyed(),
      )
      .subscribe(() => this.flush());
  }

  dispatch(event: EcomEvent): void {
    const name = event.ecom_event_name;
    // A form that a customer has filled in must not get lost: it is kept until it is sent.
    if (name === 'ecom_popup_submit') return void this.formOutboxService.submit(event);
    this.batch.push(event);
    const now = Date.now();
    const isAfterPause = now - this.lastEventAt > PAUSE_MS;
    this.lastEventAt = now;
    // With the page goes everything that still waits.
    if (name === 'ecom_close') this.flush();
    else if (isAfterPause) this.timer = setTimeout(() => this.flush(), DELAY_MS);
  }

  private flush(): void {
    if (!this.batch.length) return;
    void this.sender.sendBatch(this.batch);
    this.batch = [];
  }
}
