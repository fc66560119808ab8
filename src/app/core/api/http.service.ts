import { HttpClient, HttpContext } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { firstValueFrom } from 'rxjs';

export interface HttpRequestRecord {
  url: string;
  data?: unknown;
  headers?: Record<string, string>;
  context?: HttpContext;
  /** Milliseconds after which the request is given up. */
  timeout?: number;
  /** Lets the request go on when its page is left. */
  keepalive?: boolean;
}

/** Sends JSON and resolves with the parsed answer, or rejects with the HTTP error. */
@Injectable({ providedIn: 'root' })
export class HttpService {
  private readonly httpClient = inject(HttpClient);

  post({ url, data, headers = {}, context, timeout, keepalive }: HttpRequestRecord): Promise<unknown> {
    if (typeof data === 'string') {
      // A text is JSON already; the client would announce it as plain text.
      headers = { ...headers, 'Content-Type': 'application/json' };
    }
    return firstValueFrom(this.httpClient.post(url, data, { headers, context, timeout, keepalive }));
  }

  get({ url, headers, context }: HttpRequestRecord): Promise<unknown> {
    return firstValueFrom(this.httpClient.get(url, { headers, context }));
  }
}
