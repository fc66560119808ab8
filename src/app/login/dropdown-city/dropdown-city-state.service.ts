/*
 * Loads the list of cities and publishes it as a signal. fetchCityList passes the answer through
 * readCities and writes its city_list into cityList, from which $cityList is derived. The list
 * starts empty, so an empty one can mean not loaded yet, failed, or really without cities.
 */
import { DestroyRef, Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { list, record } from '../../core/api/read';
import { type NamedRecord, readNamed } from '../../core/api/records/request-records';
import { CacheKey } from '../../core/codes/cache-key';
import { ApiSignalStateBase } from '../../core/screen-state/api-signal-state.base';

/**
 * 3000 seconds are 50 minutes.
 */
const CITY_LIST_CACHE_SECONDS = 3000;

const readCities = record({ city_list: list(readNamed) });

interface DropdownCityState {
  cityList: NamedRecord[];
}

/** The cities that customers can live in. */
@Injectable()
export class DropdownCityStateService extends ApiSignalStateBase<DropdownCityState> {
  readonly $cityList = this.getComputedProp('cityList');
  private readonly apiService = inject(ApiService);

  constructor() {
    super({ cityList: [] });
  }

  fetchCityList(destroyRef: DestroyRef): Promise<void> {
    return this.runObservable({
      source$: async () => readCities(await this.apiService.profileCityList()),
      next: ({ city_list }) => this.updateState('cityList', city_list),
      // Shows a general text from the variables and not what the failure itself says.
      error: () => void this.showError(this.variablesStateService.getVariable('global.baseErrorText')),
      destroyRef,
      cacheId: CacheKey.CITY_LIST,
      timeCacheSeconds: CITY_LIST_CACHE_SECONDS,
      isShowLoading: false,
    });
  }
}
