import { HttpClient, HttpContext, HttpHeaders, HttpRequest, HttpResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { filter, firstValueFrom, map, timeout } from 'rxjs';

export interface HttpRequestRecord {
  url: string;
  data?: unknown;
  headers?: Record<string, string>;
  context?: HttpContext;
  /** Milliseconds without any sign of the answer, after which the request is given up. */
  patience?: number;
  /** Lets the request go on when its page is left. */
  keepalive?: boolean;
}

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
    { url, data = null, headers, context, keepalive, patience }: HttpRequestRecord,
  ): Promise<unknown> {
    const request = new HttpRequest<unknown>(method, url, data, {
      headers: new HttpHeaders(headers),
      context,
      keepalive,
      // A large answer that still grows is no lost one.
      reportProgress: true,
    });
    const events = this.httpClient.request<unknown>(request);
    return firstValueFrom(
      (patience ? events.pipe(timeout({ each: patience })) : events).pipe(
        filter((event) => event instanceof HttpResponse),
        map(({ body }) => body),
      ),
    );
  }
}
