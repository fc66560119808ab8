import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { LastChoice } from '../../core/async/last-choice';
import { AuthService } from '../../core/auth/auth.service';
import { CacheKey } from '../../core/codes/cache-key';
import { ImageService } from '../../core/image/image.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';
import { StyleStateService } from '../../core/style/style-state.service';
import { ValidateService } from '../../core/validation/validate.service';
import {
  BlockStyle,
  MainPageBlock,
  MainPageData,
  MainPageResponse,
  readMainPage,
} from '../../state/main-page/main-page.records';
import { AppSettingsStateService } from '../../state/app-settings/app-settings-state.service';
import { AppStartService } from '../app-start/app-start.service';
import { AppLoadingService } from './app-loading.service';
import { MainPageBlocksGrouping } from '../../state/main-page/main-page-blocks-grouping';
import { recommendationSlider } from './recommendation-slider';

interface MainPageState {
  loading: boolean;
  isErrorResponse: boolean;
  data: MainPageData | null;
  /** The data are those of the last start, and today's are on their way. */
  isRenewing: boolean;
}

export const MainPageStateDefaults: MainPageState = {
  loading: false,
  isErrorResponse: false,
  data: null,
  isRenewing: false,
};

/** The main page's blocks and the customer's balances. */
@Injectable({ providedIn: 'root' })
export class MainPageStateService extends ApiSignalStateBase<MainPageState> {
  readonly $loading = this.getComputedProp('loading');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $data = this.getComputedProp('data');
  readonly $isRenewing = this.getComputedProp('isRenewing');
  private readonly apiService = inject(ApiService);
  private readonly appSettingsStateService = inject(AppSettingsStateService);
  private readonly appStartService = inject(AppStartService);
  private readonly appLoadingService = inject(AppLoadingService);
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly authService = inject(AuthService);
  private readonly imageService = inject(ImageService);
  private readonly styleStateService = inject(StyleStateService);
  private readonly validateService = inject(ValidateService);
  private readonly lastFetch = new LastChoice();
  private askedCityId?: string;

  constructor() {
    super(MainPageStateDefaults);
  }

  async fetchMainPage(force: boolean, isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    // A slow answer for another city or for the guest must not replace what was asked for later.
    const isOvertaken = this.lastFetch.begin();
    // What the customer saw last stays until the new page is there.
    this.setLoading(!this.$isRenewing());
    this.setFailure(null);
    try {
      // Side by side: the device answers slowly while the app starts.
      const [body] = await Promise.all([
        this.appLoadingService.getMainPageReqData(),
        // After a failed start this waits for ever: the start itself asks whether to begin anew.
        this.appStartService.ready().catch(() => new Promise(() => undefined)),
      ]);
      if (isOvertaken()) return;
      // The catalogue is the first page then, and nobody sees this one.
      if (this.appSettingsStateService.mainPageTypeCatalog) return this.endLoading();
      this.askedCityId = body.city_id;
      await this.runObservable<MainPageResponse>({
        source$: async () => readMainPage(await this.apiService.mainPage(body, force)),
        next: (answer) => {
          if (!isOvertaken()) this.setMainPageData(answer);
        },
        destroyRef,
        isForceCache,
        cacheId: CacheKey.MAIN_PAGE,
        isShowLoading: false,
        // No pause against a flickering skeleton while the splash still covers it.
        ...(this.appLoadingStateService.$isSplashScreenVisible() && { delayTime: 0 }),
      });
      if (!isOvertaken()) this.endLoading();
    } catch (error) {
      if (!isOvertaken()) this.endLoading(error);
      throw error;
    }
  }

  /** Shows the page of the last start, which the next answer replaces. */
  showLastPage(answer: MainPageResponse): void {
    this.setMainPageData(answer);
    this.updateState('isRenewing', true);
    this.setLoading(false);
  }

  /** Whether the page shows this city, or has asked for it. */
  isOfCity(cityId: string): boolean {
    return cityId === this.askedCityId && !this.$isErrorResponse();
  }

  /** Replaces what is shown only once the answer is there, and keeps it if there is none. */
  async refreshQuietly(destroyRef: DestroyRef): Promise<void> {
    const shown = this.$data();
    const body = await this.appLoadingService.getMainPageReqData();
    await this.runObservable<MainPageResponse>({
      source$: async () => readMainPage(await this.apiService.mainPage(body, true, { inBackground: true })),
      next: (answer) => {
        // Dropped when the page has been loaded for another city or customer meanwhile.
        if (shown && this.$data() === shown && !this.$loading()) this.setMainPageData(answer);
      },
      destroyRef,
      isForceCache: true,
      cacheId: CacheKey.MAIN_PAGE,
      isShowLoading: false,
      delayTime: 0,
    });
  }

  setMainPageData(answer: MainPageResponse): void {
    const grouped = MainPageBlocksGrouping(answer);
    const shown = this.$data()?.blocks ?? [];
    this.validateService.setCountryCode(answer.country_code);
    this.validateService.setCountriesInfo(answer.countries);
    this.updateState('data', {
      ...grouped,
      blocks: this.prepareMainRecommendationSliderBlock(grouped.blocks).map((block, place) =>
        isSame(block, shown[place]) ? shown[place] : block,
      ),
      isLoggedIn: this.authService.isLogged,
      logo: this.imageService.resizeContain({
        url: answer.logo_raw,
        width: -2 * this.styleStateService.getBlockBalanceHorizontalMargin(),
        height: 60,
        coefficient: 2,
      }),
    });
  }

  private endLoading(failure: unknown = null): void {
    // The page of the last start stays on the screen instead of an error.
    this.setFailure(this.$isRenewing() ? null : failure);
    this.updateState('isRenewing', false);
    this.setLoading(false);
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
    // Most organisations have no such setting, which is nothing to warn of for each block.
    if (
      !this.variablesStateService.getVariableByPath(
        'mobile.useGql.styles',
        this.variablesStateService.getVariables(),
      )
    )
      return style;
    return {
      ...style,
      marginHorizontal: this.styleStateService.getNotBalanceBlockHorizontalMargin(),
      marginVertical: this.styleStateService.getNotBalanceBlockVerticalMargin(),
    };
  }
}

/** An unchanged block keeps its record, so that the page doesn't draw it again. */
function isSame(block: MainPageBlock, shown?: MainPageBlock): boolean {
  return JSON.stringify(block) === JSON.stringify(shown);
}
