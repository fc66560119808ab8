import { Injectable, inject } from '@angular/core';
import { AuthService } from '../../core/auth/auth.service';
import { CacheKey } from '../../core/codes/cache-key';
import { CacheStateService } from '../../core/screen-state/cache-state.service';
import { MainPageUpdateStateService } from '../main-page/main-page-update-state.service';

/** What a purchase changes. */
const CHANGING = [
  CacheKey.BUYER_INFO,
  CacheKey.GIFT_LIST,
  CacheKey.MAIN_PAGE_PROFILE,
  CacheKey.ORDER_LIST_HISTORY,
  CacheKey.PURCHASE_LIST_HISTORY,
  CacheKey.PURCHASE_VIEW,
  CacheKey.USER_STATUS_LIST,
];
const PERSONAL = [
  ...CHANGING,
  CacheKey.ACQUIRING_CARDS,
  CacheKey.DELIVERY_ADDRESS,
  CacheKey.INVITE_REFERRAL_CODE,
];

/**
 * Forgets the held answers about the customer as soon as they may have changed, or he himself. Whoever holds such
 * answers injects it, since most purchases are made while no screen shows them.
 */
@Injectable({ providedIn: 'root' })
export class CustomerMemoryService {
  private readonly cacheStateService = inject(CacheStateService);

  constructor() {
    inject(AuthService).loginChanged$.subscribe(() => this.forget(PERSONAL));
    inject(MainPageUpdateStateService).balanceMayHaveChanged$.subscribe(() => this.forget(CHANGING));
  }

  private forget(cacheIds: readonly string[]): void {
    cacheIds.forEach((cacheId) => this.cacheStateService.clearCacheByCacheId(cacheId));
  }
}
