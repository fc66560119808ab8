import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../core/api/api.service';
import { sendOrFind } from '../core/api/lost-answer';
import { type BuyerInfo, readBuyer } from '../core/api/records/buyer-info';
import { LastChoice } from '../core/async/last-choice';
import { CacheKey } from '../core/codes/cache-key';
import { ApiSignalStateBase } from '../core/screen-state/api-signal-state.base';
import { ValidateService } from '../core/validation/validate.service';
import { CustomerMemoryService } from '../state/customer-memory/customer-memory.service';
import { MainPageBlocksGrouping } from '../state/main-page/main-page-blocks-grouping';
import { MainPageUpdateStateService } from '../state/main-page/main-page-update-state.service';
import { readMainPage } from '../state/main-page/main-page.records';
import { OrderSalePointStateService } from '../state/order-sale-point/order-sale-point-state.service';
import { type StatusDataInfo, readStatusData } from './status/status-data-info';

interface ProfileState {
  data: BuyerInfo | undefined;
  /** All has come, or will not. */
  isComplete: boolean;
  isErrorResponse: boolean;
  mainPageData: ReturnType<typeof MainPageBlocksGrouping> | undefined;
  statusData: StatusDataInfo | undefined;
}

/** The customer's own data. Each screen that needs them provides its own; the answers serve all. */
@Injectable()
export class ProfileStateService extends ApiSignalStateBase<ProfileState> {
  private readonly apiService = inject(ApiService);
  private readonly mainPageUpdateStateService = inject(MainPageUpdateStateService);
  private readonly orderSalePointStateService = inject(OrderSalePointStateService);
  private readonly validateService = inject(ValidateService);

  /** Drops an answer that was asked for before a save and comes after it. */
  private readonly latest = new LastChoice();

  readonly $data = this.getComputedProp('data');
  readonly $isComplete = this.getComputedProp('isComplete');
  readonly $isErrorResponse = this.getComputedProp('isErrorResponse');
  readonly $mainPageData = this.getComputedProp('mainPageData');
  readonly $statusData = this.getComputedProp('statusData');

  constructor() {
    super({
      data: undefined,
      isComplete: false,
      isErrorResponse: false,
      mainPageData: undefined,
      statusData: undefined,
    });
    inject(CustomerMemoryService);
  }

  /**
   * All that the profile shows. Never fails: without the customer's own record there is an error to show, and what
   * else is missing leaves out its part of the page.
   */
  async fetchAllProfileInfo(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    const leaveOut = (error: unknown) => console.warn('[ProfileState]', error);
    await Promise.all([
      this.fetchProfile(isForceCache, destroyRef, () => !!this.$data()).catch(leaveOut),
      this.fetchMainPage(isForceCache, destroyRef).catch(leaveOut),
      this.fetchStatusData(isForceCache, destroyRef).catch(leaveOut),
    ]);
    this.updateState('isComplete', true);
  }

  /** Without `isShown` the caller tells of a failure, or does without the profile. */
  async fetchProfile(isForceCache: boolean, destroyRef: DestroyRef, isShown?: () => boolean): Promise<void> {
    const isOvertaken = this.latest.begin();
    await this.loadContent({
      source$: async () => readBuyer(await this.apiService.buyerInfo(true)),
      next: (answer) => isOvertaken() || this.updateState('data', answer),
      isShown,
      destroyRef,
      cacheId: CacheKey.BUYER_INFO,
      isForceCache,
      isShowLoading: false,
    });
  }

  /**
   * Takes the fields that the customer has changed, and no others: those may have changed elsewhere since he saw them.
   * Gives the record as the backend holds it from now on.
   */
  async buyerUpdate(fields: BuyerInfo): Promise<BuyerInfo> {
    const buyer = await sendOrFind(
      async () => readBuyer(await this.apiService.buyerUpdate(fields)),
      async () => {
        const latest = readBuyer(await this.apiService.buyerInfo(true));
        return holds(latest, fields) && latest;
      },
    );
    this.setData(buyer);
    return buyer;
  }

  /** Takes over a record that the backend already has. */
  setData(data: BuyerInfo): void {
    this.latest.begin();
    // The main page shows the name, and bonuses for a complete profile.
    this.mainPageUpdateStateService.balanceMayHaveChanged$.next();
    // Has to follow the line above, which empties the cache. The next screen reads the record from here.
    this.cacheStateService.setCache({
      cacheId: CacheKey.BUYER_INFO,
      response: data,
      timeCacheSeconds: this.timeCacheSeconds,
    });
    this.updateState('data', data);
  }

  private fetchMainPage(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    const { cityId } = this.orderSalePointStateService;
    return this.runObservable({
      source$: async () =>
        readMainPage(
          await this.apiService.mainPage(cityId ? { city_id: cityId } : {}, true, { inBackground: true }),
        ),
      next: (answer) => {
        this.validateService.setCountryCode(answer.country_code);
        this.validateService.setCountriesInfo(answer.countries);
        this.updateState('mainPageData', MainPageBlocksGrouping(answer));
      },
      destroyRef,
      cacheId: CacheKey.MAIN_PAGE_PROFILE,
      isForceCache,
      isShowLoading: false,
      delayTime: 0,
    });
  }

  private fetchStatusData(isForceCache: boolean, destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () => readStatusData(await this.apiService.statusData({}, true)),
      next: (answer) => this.updateState('statusData', answer),
      destroyRef,
      cacheId: CacheKey.USER_STATUS_LIST,
      isForceCache,
      isShowLoading: false,
      delayTime: 0,
    });
  }
}

function holds(buyer: BuyerInfo, fields: BuyerInfo): boolean {
  return (Object.keys(fields) as (keyof BuyerInfo)[]).every((name) => {
    const [held, wanted] = [asText(buyer[name]), asText(fields[name])];
    // Backends may change capitals in an e-mail address. In a name, a capital may be the very change.
    return name === 'email' ? held.toLowerCase() === wanted.toLowerCase() : held === wanted;
  });
}

const asText = (value: BuyerInfo[keyof BuyerInfo]): string =>
  Array.isArray(value)
    ? value.map(({ name, birth_date, gender }) => [name, birth_date, gender].join(' ')).join()
    : String(value ?? '').trim();
