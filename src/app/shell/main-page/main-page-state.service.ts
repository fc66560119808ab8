import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { AuthService } from '../../core/auth/auth.service';
import { CacheKey } from '../../core/codes/cache-key';
import { ImageService } from '../../core/image/image.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { StyleStateService } from '../../core/style/style-state.service';
import { VariablesStateService } from '../../core/texts/variables-state.service';
import { ValidateService } from '../../core/validation/validate.service';
import {
  BlockStyle,
  MainPageBlock,
  MainPageData,
  MainPageResponse,
} from '../../state/main-page/main-page.records';
import { AppStartService } from '../app-start/app-start.service';
import { AppLoadingService } from './app-loading.service';
import { MainPageBlocksGrouping } from './main-page-blocks-grouping';
import { recommendationSlider } from './recommendation-slider';

interface MainPageState {
  loading: boolean;
  isErrorResponse: boolean;
  data: MainPageData | null;
}

export const MainPageStateDefaults: MainPageState = { loading: false, isErrorResponse: false, data: null };

/** The main page's blocks and the customer's balances. */
@Injectable({ providedIn: 'root' })
export class MainPageStateService extends ApiSignalStateBase<MainPageState> {
  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $data = this.getComputedProp('data');
  private readonly api = inject(ApiService);
  private readonly appStart = inject(AppStartService);
  private readonly appLoading = inject(AppLoadingService);
  private readonly appLoadingState = inject(AppLoadingStateService);
  private readonly auth = inject(AuthService);
  private readonly destroyRef = inject(DestroyRef);
  private readonly images = inject(ImageService);
  private readonly style = inject(StyleStateService);
  private readonly texts = inject(VariablesStateService);
  private readonly validation = inject(ValidateService);
  private latestFetch = 0;

  constructor() {
    super(MainPageStateDefaults);
  }

  async fetchMainPage(force: boolean, isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    const fetch = ++this.latestFetch;
    // A slow answer for another city or for the guest must not replace what was asked for later.
    const isLatest = () => fetch === this.latestFetch;
    this.setLoading(true);
    this.updateState('isErrorResponse', false);
    try {
      // Side by side: the device answers slowly while the app starts.
      const [body] = await Promise.all([this.appLoading.getMainPageReqData(), this.appStart.ready()]);
      if (!isLatest()) return;
      await this.runObservable<MainPageResponse>({
        source$: () => this.api.mainPage<MainPageResponse>(body, force),
        next: (answer) => {
          if (isLatest()) this.setMainPageData(answer);
        },
        destroyRef,
        isForceCache,
        cacheId: CacheKey.MAIN_PAGE,
        isShowLoading: false,
        // A skeleton must not just flicker, but under the splash nobody sees one: there every moment counts.
        ...(this.appLoadingState.$isSplashScreenVisible() && { delayTime: 0 }),
      });
      if (isLatest()) this.setLoading(false);
    } catch (error) {
      if (isLatest()) {
        this.setLoading(false);
        this.updateState('isErrorResponse', true);
      }
      throw error;
    }
  }

  /** Replaces what is shown only once the answer is there, and keeps it if there is none. */
  async refreshQuietly(destroyRef: DestroyRef): Promise<void> {
    const shown = this.$data();
    const body = await this.appLoading.getMainPageReqData();
    await this.runObservable<MainPageResponse>({
      source$: () => this.api.mainPage<MainPageResponse>(body, true, { inBackground: true }),
      next: (answer) => {
        // A load that began meanwhile, for another city or customer, knows better.
        if (shown && this.$data() === shown && !this.$loading()) this.setMainPageData(answer);
      },
      destroyRef,
      isForceCache: true,
      cacheId: CacheKey.MAIN_PAGE,
      isShowLoading: false,
      delayTime: 0,
    });
  }

  fetchMainPageWithReload(): void {
    this.updateState('data', null);
    this.fetchMainPage(true, true, this.destroyRef).catch((error: unknown) => console.error(error));
  }

  setMainPageData(answer: MainPageResponse): void {
    const grouped = MainPageBlocksGrouping(answer);
    this.validation.setCountryCode(answer.country_code ?? '');
    this.validation.setCountriesInfo(answer.countries ?? []);
    this.updateState('data', {
      ...grouped,
      blocks: this.prepareMainRecommendationSliderBlock(grouped.blocks),
      isLoggedIn: this.auth.isLogged,
      logo: this.images.resizeContain({
        url: answer.logo_raw,
        width: -2 * this.style.getBlockBalanceHorizontalMargin(),
        height: 60,
        coefficient: 2,
      }),
    });
  }

  prepareMainRecommendationSliderBlock(blocks: MainPageBlock[]): MainPageBlock[] {
    return blocks.map((block) => {
      const style = this.getBlockStyle(block);
      if (block.type !== 'slider') return { ...block, style };
      return block.cashbox_products
        ? { ...recommendationSlider(block, block.cashbox_products), style }
        : { ...block, style, is_from_main_recommendation: false };
    });
  }

  /** Some organisations set one margin for all blocks instead of one for each. */
  getBlockStyle({ style }: MainPageBlock): BlockStyle | undefined {
    if (!this.texts.getVariable('mobile.useGql.styles')) return style;
    return {
      ...style,
      marginHorizontal: this.style.getNotBalanceBlockHorizontalMargin(),
      marginVertical: this.style.getNotBalanceBlockVerticalMargin(),
    };
  }
}
