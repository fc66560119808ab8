import { HttpContext, HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { HttpService } from '../api/http.service';
import { IN_BACKGROUND } from '../api/network-status.interceptor';
import { DEFAULT_TAVIK_API_URL } from '../start/start-globals';
import { GlobalWindowToken } from '../start/tokens';
import { EventsResponseHandler } from './events-response-handler';
import type { EcomEvent } from './marketing-events.records';

/** Largest request that may outlive its page: browsers refuse more. */
const MOST_BYTES_KEPT_ALIVE = 60_000;
/** Answers after which events are not sent again: the service has read them, and will say the same each time. */
const LAST_WORDS = [400, 413, 422];

/** Posts events to the events service. Its trouble is written down, and is nobody else's. */
@Injectable({ providedIn: 'root' })
export class EventSender {
  private readonly httpService = inject(HttpService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly responseHandler = inject(EventsResponseHandler);

  /** Tells whether the service is done with the events. Without its answer nobody knows whether they have arrived. */
  async sendBatch(events: EcomEvent[]): Promise<boolean> {
    let isDone = false;
    try {
      const data = JSON.stringify(events);
      const { size } = new Blob([data]);
      const answer = await this.httpService.post({
        // A preview learns it only while the app starts, and may leave it empty.
        url: this.globalWindow.TAVIK_API_URL || DEFAULT_TAVIK_API_URL,
        data,
        context: new HttpContext().set(IN_BACKGROUND, true),
        keepalive: size < MOST_BYTES_KEPT_ALIVE,
      });
      isDone = true;
      this.responseHandler.handle(answer);
    } catch (error) {
      console.error('[EventSender]', error);
      isDone ||= error instanceof HttpErrorResponse && LAST_WORDS.includes(error.status);
    }
    return isDone;
  }
}
