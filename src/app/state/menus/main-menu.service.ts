import { Injectable, inject } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { untilDone } from '../../core/api/until-done';
import { LastChoice } from '../../core/async/last-choice';
import { PlatformService } from '../../core/platform/platform.service';
import { StorageService } from '../../core/storage/storage.service';
import { type Menus, readMenus } from './menu-item';
import { NavigationStateService } from './navigation-state.service';
import { SideMenuIconService } from './side-menu-icon.service';

const cityKey = 'cityId';

/** Loads both menus. The backend may set them up differently for each city. */
@Injectable({ providedIn: 'root' })
export class MainMenuService {
  private readonly apiService = inject(ApiService);
  private readonly navigationStateService = inject(NavigationStateService);
  private readonly platformService = inject(PlatformService);
  private readonly sideMenuIconService = inject(SideMenuIconService);
  private readonly storageService = inject(StorageService);
  private readonly lastCall = new LastChoice();
  /** Read once and early: later in the start the device is busy storing answers. */
  private keptCityId = this.readCityId();

  /** Resolves once the city is kept, and doesn't wait for the menus: the last ones show until the new ones come. */
  async callApiMainMenu(cityId?: string | null, force = false): Promise<void> {
    const isOvertaken = this.lastCall.begin();
    const city_id = await this.prepareCityId(cityId);
    void untilDone(async () => {
      if (isOvertaken()) return;
      const menus = readMenus(await this.apiService.mainMenu(city_id ? { city_id } : {}, force));
      // A slow answer for the city before must not replace the menus of this one.
      if (!isOvertaken()) this.setSideAndBottomMenu(menus);
    });
  }

  setSideAndBottomMenu({ side_menu, bottom_menu }: Menus): void {
    const sideItems = side_menu.filter(
      ({ action }) => !(this.platformService.isAndroid && action === 'invite_friend'),
    );
    this.navigationStateService.setLeftMenuItems(this.sideMenuIconService.setSrcForItems(sideItems));
    this.navigationStateService.setBottomMenuItems(this.sideMenuIconService.setSrcForItems(bottom_menu));
  }

  /** The given city, which is kept for the next start, or else the one kept before. */
  async prepareCityId(cityId?: string | null): Promise<string | null> {
    if (!cityId) return this.keptCityId;
    this.keptCityId = Promise.resolve(cityId);
    await this.storageService.set(cityKey, cityId);
    return cityId;
  }

  private async readCityId(): Promise<string | null> {
    const { value } = await this.storageService.get(cityKey);
    return typeof value === 'string' && value ? value : null;
  }
}
