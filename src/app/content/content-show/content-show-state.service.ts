/*
 * Loads one article, keeps it in signals together with what is derived from it, and sends the
 * script behind its button. A fetch goes through `loadContent` of the base class, which gets the
 * request, the cache key and the `next` callback that fills the state. The key is made of the
 * article's id alone, so `resetCache` in one instance also concerns what another has remembered.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { OneTimeBonusService } from '../../core/api/one-time-bonus.service';
import { optional, record } from '../../core/api/read';
import { reasonOf } from '../../core/api/records/api-response-envelope';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { CustomContentService } from '../custom-content/custom-content.service';
import { type ContentItem, readContentItem } from './content-item';

interface ContentShowState {
  loading: boolean;
  isErrorResponse: boolean;
  data: ContentItem | null;
  customCss: string;
  images: string[];
  videoUrl: string | null;
}

interface ContentItemRequest {
  itemId: string;
  isForceCache: boolean;
  destroyRef: DestroyRef;
}

/**
 * An answer without an item passes this reading, and `fetchContentItem` turns it into an error
 * that names the id.
 */
const readAnswer = record({ item: optional(readContentItem) });

export const ContentShowStateDefaults: ContentShowState = {
  loading: false,
  isErrorResponse: false,
  data: null,
  customCss: '',
  images: [],
  videoUrl: null,
};

/** One article. Sheet and page have one of these each, but remember the answer together. */
@Injectable()
export class ContentShowStateService extends ApiSignalStateBase<ContentShowState> {
  private readonly apiService = inject(ApiService);
  private readonly customContentService = inject(CustomContentService);
  private readonly oneTimeBonusService = inject(OneTimeBonusService);

  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $data = this.getComputedProp('data');
  readonly $customCss = this.getComputedProp('customCss');
  readonly $images = this.getComputedProp('images');
  readonly $videoUrl = this.getComputedProp('videoUrl');

  constructor() {
    super(ContentShowStateDefaults);
  }

  fetchContentItem({ itemId, isForceCache, destroyRef }: ContentItemRequest): Promise<void> {
    return this.loadContent({
      source$: async () => {
        const { item } = readAnswer(await this.apiService.contentItem(itemId));
        // An unknown article thereby fails like a broken request, and `next` can rely on having an
        // article.
        if (!item) throw new Error(`There is no article ${itemId}`);
        return item;
      },
      next: (item) => this.handleSuccessFetchContentItem(item),
      // A function, so that the base class learns what is on the screen at the moment it asks, not
      // when the request was put together.
      isShown: () => !!this.$data(),
      destroyRef,
      isForceCache,
      cacheId: this.getCacheId(itemId),
    });
  }

  /**
   * Writes all four fields in one update, so a template cannot see the text of one article with
   * the pictures of another. An article without a video also clears the player of the one before.
   */
  handleSuccessFetchContentItem(item: ContentItem): void {
    const images = this.customContentService.getImages(item);
    const videoUrl = this.customContentService.getVideoUrl(item);
    this.$state.update((state) => ({
      ...state,
      data: item,
      customCss: item.custom_css,
      images,
      videoUrl,
    }));
  }

  /** Has the backend do what the article's button promises. */
  async sendButtonActionTrigger(scriptId: string, destroyRef: DestroyRef): Promise<void> {
    // The claim gets a function instead of a request under way, so `OneTimeBonusService` decides
    // whether and when the script is sent. A refusal with the reason "Подарок уже у вас" is shown
    // in just these words; the general text appears only when `reasonOf` finds none.
    return this.runObservable({
      source$: () => this.oneTimeBonusService.claim(scriptId, () => this.apiService.mobileTrigger(scriptId)),
      // Shows the backend's reason without "Try again later": the customer may have the gift already.
      error: (failure) =>
        void this.showAlert({
          header: '',
          message: reasonOf(failure) || this.variablesStateService.getVariable('global.baseErrorText'),
        }),
      destroyRef,
      isForceCache: true,
      isShowLoading: false,
    });
  }

  resetCache(itemId: string): void {
    this.cacheStateService.deleteCache(this.getCacheId(itemId));
  }

  /**
   * Reading and deleting both take their key from here; for article 7 it ends in "-7".
   */
  getCacheId(itemId: string): string {
    return `${CacheKey.CONTENT_ITEM}-${itemId}`;
  }
}
