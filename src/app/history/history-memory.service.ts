import { Injectable, inject } from '@angular/core';
import { merge } from 'rxjs';
import { AuthService } from '../core/auth/auth.service';
import { CacheKey } from '../core/codes/cache-key';
import { CacheStateService } from '../core/screen-state/cache-state.service';
import { MainPageUpdateStateService } from '../state/main-page/main-page-update-state.service';

/**
 * Forgets the held answers about purchases as soon as there may be a new one, or another customer. Whoever holds such
 * answers injects it, since most purchases are made while no history is on screen.
 */
@Injectable({ providedIn: 'root' })
export class HistoryMemoryService {
  constructor() {
    const cache = inject(CacheStateService);
    merge(
      inject(AuthService).loginChanged$,
      inject(MainPageUpdateStateService).balanceMayHaveChanged$,
    ).subscribe(() =>
      [CacheKey.ORDER_LIST_HISTORY, CacheKey.PURCHASE_LIST_HISTORY, CacheKey.PURCHASE_VIEW].forEach(
        (prefix) => cache.clearCacheByCacheId(prefix),
      ),
    );
  }
}
