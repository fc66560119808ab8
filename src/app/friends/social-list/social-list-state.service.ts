import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { type ReadBy, flag, list, record, text } from '../../core/api/read';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';

const readEntry = record({ icon_url: text, title: text, comment: text, link_url: text });
export type SocialListEntry = ReadBy<typeof readEntry>;

const readSocialList = record({ social_list: list(readEntry), is_external: flag });

interface SocialListState {
  loading: boolean;
  isErrorResponse: boolean;
  list: SocialListEntry[];
  isExternal: boolean;
}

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
      source$: async () => readSocialList(await this.apiService.socialList()),
      next: ({ social_list, is_external }) =>
        this.$state.update((state) => ({ ...state, list: social_list, isExternal: is_external })),
      isShown: () => this.$list().length > 0,
      destroyRef,
      isForceCache,
      cacheId: CacheKey.SOCIAL_LIST,
    });
  }
}
