/*
 * Fetches an organisation's texts over HTTP and hands each good answer to the cache, from which a
 * later start can read it back without the network. An answer has to pass hasTexts before it
 * replaces what is kept. Writing and reading share a single key without the organisation's id, so
 * the last good answer wins, whichever organisation it was for.
 */
import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, tap, throwError } from 'rxjs';
import { CacheService } from '../../core/api/cache.service';
import type { AppVariables } from '../../core/texts/app-variables';
import { LangsBasePathToken } from './langs-base-path.token';

interface LangsResponse {
  data: { data: AppVariables };
}

const lastTextsKey = 'lang';

/** The texts of organisations that keep them apart from the app-start answer. */
@Injectable({ providedIn: 'root' })
export class LangsService {
  private readonly cacheService = inject(CacheService);
  private readonly http = inject(HttpClient);
  private readonly basePath = inject(LangsBasePathToken);

  findOne(organizationId: string): Observable<LangsResponse> {
    // An empty id fails through the observable, so that subscribers meet it in the same place as
    // an HTTP error.
    if (!organizationId) return throwError(() => new Error('Required parameter organizationId is missing'));
    return this.http
      .get<LangsResponse>(`${this.basePath}/lang`, {
        params: { organizationId },
        headers: { Accept: 'application/json' },
      })
      .pipe(
        tap((answer) => {
          // Thrown, so that the texts of the last start stay.
          if (!hasTexts(answer)) throw new Error('The texts service has answered without texts');
          // Not awaited: subscribers get the texts without waiting for the write.
          void this.cacheService.set(lastTextsKey, answer.data.data);
        }),
      );
  }

  /** The texts of the last start. */
  findLast(): Promise<AppVariables | null> {
    return this.cacheService.getRecord(lastTextsKey) as Promise<AppVariables | null>;
  }
}

/**
 * A null answer, a missing inner object and an empty one all count as no texts, since each ends as
 * {} with 0 keys.
 */
const hasTexts = (answer: Partial<{ data: Partial<LangsResponse['data']> }> | null): boolean =>
  Object.keys(answer?.data?.data ?? {}).length > 0;
