import { Injectable, inject } from '@angular/core';
import { filter, firstValueFrom } from 'rxjs';
import { NetworkStatus } from '../codes/app-codes';
import { NetworkStateService } from '../network/network-state.service';
import { EventSender } from './event-sender';
import type { EcomEvent } from './marketing-events.records';

const PAUSE_MS = 1000;

/**
 * Sends events that come close together in one request, with the first one after a pause. The presence ping takes
 * along whatever still waits, so no timer has to.
 */
@Injectable({ providedIn: 'root' })
export class PopupAwareBatchSender {
  private readonly network = inject(NetworkStateService);
  private readonly sender = inject(EventSender);
  private batch: EcomEvent[] = [];
  private lastEventAt = -Infinity;

  dispatch(event: EcomEvent): void {
    if (event.ecom_event_name === 'ecom_popup_submit') return void this.submit(event);
    this.batch.push(event);
    const now = Date.now();
    const isAfterPause = now - this.lastEventAt > PAUSE_MS;
    this.lastEventAt = now;
    // With the page goes everything that still waits.
    if (!isAfterPause && event.ecom_event_name !== 'ecom_close') return;
    void this.sender.sendBatch(this.batch);
    this.batch = [];
  }

  /** A customer has taken the trouble to fill in a form: it waits for nothing but the connection. */
  private async submit(event: EcomEvent): Promise<void> {
    await firstValueFrom(
      this.network.networkStatus().pipe(filter((status) => status !== NetworkStatus.Error)),
    );
    await this.sender.sendBatch([event]);
  }
}
