import { HttpClient, HttpContext, HttpHeaders, HttpRequest, HttpResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { filter, firstValueFrom, map, timeout } from 'rxjs';

export interface HttpRequestRecord {
  url: string;
  data?: unknown;
  headers?: Record<string, string>;
  context?: HttpContext;
  /** Lets the request go on when its page is left. */
  keepalive?: boolean;
}

/**
 * How long a request may show no sign of its answer before it counts as lost. Whoever gives up sooner, and asks anew, never
 * hears from a backend that always takes longer.
 */
const LONGEST_SILENCE_MS = 60_000;

/** Sends JSON and resolves with the parsed answer, or rejects with the HTTP error. */
@Injectable({ providedIn: 'root' })
export class HttpService {
  private readonly httpClient = inject(HttpClient);

  post({ data, headers, ...request }: HttpRequestRecord): Promise<unknown> {
    if (typeof data === 'string') {
      // A text is JSON already; the client would announce it as plain text.
      headers = { ...headers, 'Content-Type': 'application/json' };
    }
    return this.send('POST', { ...request, data, headers });
  }

  get(request: HttpRequestRecord): Promise<unknown> {
    return this.send('GET', request);
  }

  private send(
    method: string,
    { url, data = null, headers, context, keepalive }: HttpRequestRecord,
  ): Promise<unknown> {
    const request = new HttpRequest<unknown>(method, url, data, {
      headers: new HttpHeaders(headers),
      context,
      keepalive,
      // A large answer that still grows is no lost one.
      reportProgress: true,
    });
    const events = this.httpClient.request<unknown>(request);
    // Nobody can tell how far a photo is. It may take its time on a weak line.
    const isPhoto = data instanceof FormData;
    return firstValueFrom(
      (isPhoto ? events : events.pipe(timeout({ each: LONGEST_SILENCE_MS }))).pipe(
        filter((event) => event instanceof HttpResponse),
        map(({ body }) => body),
      ),
    );
  }
}
