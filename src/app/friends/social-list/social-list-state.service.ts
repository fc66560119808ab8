import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import type { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';

export interface SocialListEntry {
  icon_url: string;
  title: string;
  comment: string;
  link_url: string;
}

interface SocialListState {
  loading: boolean;
  isErrorResponse: boolean;
  list: SocialListEntry[];
  isExternal: boolean;
}

type SocialListResponse = ApiResponseEnvelope & { social_list: SocialListEntry[]; is_external?: boolean };

/** The organisation's pages in social networks. */
@Injectable()
export class SocialListStateService extends ApiSignalStateBase<SocialListState> {
  private readonly apiService = inject(ApiService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $list = this.getComputedProp('list');
  readonly $isExternal = this.getComputedProp('isExternal');

  constructor() {
    super({ loading: false, isErrorResponse: false, list: [], isExternal: false });
  }

  async fetchSocialList(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    return this.loadContent({
      source$: () => this.apiService.socialList<SocialListResponse>(),
      // Copied, so that an answer without a list counts as failed.
      next: ({ social_list, is_external }) =>
        this.$state.update((state) => ({ ...state, list: [...social_list], isExternal: !!is_external })),
      isShown: () => this.$list().length > 0,
      destroyRef,
      isForceCache,
      cacheId: CacheKey.SOCIAL_LIST,
    });
  }
}
