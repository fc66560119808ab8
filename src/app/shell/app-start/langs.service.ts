import { HttpClient } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { Observable, throwError } from 'rxjs';
import type { AppVariables } from '../../core/texts/app-variables';
import { LangsBasePathToken } from './langs-base-path.token';

interface LangsResponse {
  data: { data: AppVariables };
}

/** The texts of organisations that keep them apart from the app-start answer. */
@Injectable({ providedIn: 'root' })
export class LangsService {
  private readonly http = inject(HttpClient);
  private readonly basePath = inject(LangsBasePathToken);

  findOne(organizationId: string): Observable<LangsResponse> {
    if (!organizationId) return throwError(() => new Error('Required parameter organizationId is missing'));
    return this.http.get<LangsResponse>(`${this.basePath}/lang`, {
      params: { organizationId },
      headers: { Accept: 'application/json' },
    });
  }
}
