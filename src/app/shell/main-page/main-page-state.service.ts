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
        // A start that has failed asks by itself whether to begin anew.
        this.appStartService.ready().catch(() => new Promise(() => undefined)),
      ]);
      if (isOvertaken()) return;
      // There the catalogue is the first page, and nobody sees this one.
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
        // A skeleton must not just flicker, but under the splash nobody sees one: there every moment counts.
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

  /** Whether the page is for this city, or will be with the answer that is on its way. */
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
    // Where the last page is on the screen, it stays there.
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

/** A block that says the same again is the same for the page, which leaves it in place. */
function isSame(block: MainPageBlock, shown?: MainPageBlock): boolean {
  return JSON.stringify(block) === JSON.stringify(shown);
}
