import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, tap, throwError, timeout } from 'rxjs';
import { CacheService } from '../../core/api/cache.service';
import type { AppVariables } from '../../core/texts/app-variables';
import { LangsBasePathToken } from './langs-base-path.token';

interface LangsResponse {
  data: { data: AppVariables };
}

const lastTextsKey = 'lang';
/** A first start stands still until it has texts, or can tell that there are none. */
const LONGEST_WAIT_MS = 10_000;

/** The texts of organisations that keep them apart from the app-start answer. */
@Injectable({ providedIn: 'root' })
export class LangsService {
  private readonly cache = inject(CacheService);
  private readonly http = inject(HttpClient);
  private readonly basePath = inject(LangsBasePathToken);

  findOne(organizationId: string): Observable<LangsResponse> {
    if (!organizationId) return throwError(() => new Error('Required parameter organizationId is missing'));
    return this.http
      .get<LangsResponse>(`${this.basePath}/lang`, {
        params: { organizationId },
        headers: { Accept: 'application/json' },
      })
      .pipe(
        timeout(LONGEST_WAIT_MS),
        tap((answer) => void this.cache.set(lastTextsKey, answer.data.data)),
      );
  }

  /** The texts of the last start. */
  async findLast(): Promise<AppVariables | null> {
    const text = await this.cache.get(lastTextsKey);
    return typeof text === 'string' ? (JSON.parse(text) as AppVariables) : null;
  }
}
