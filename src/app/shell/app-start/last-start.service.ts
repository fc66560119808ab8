import { Injectable, inject } from '@angular/core';
import { ApiCachedService } from '../../core/api/api-cached.service';
import { NetworkStatus } from '../../core/codes/app-codes';
import { NetworkStateService } from '../../core/network/network-state.service';
import { PreviewContextService } from '../../core/start/preview-context.service';
import type { AppVariables } from '../../core/texts/app-variables';
import { type MainPageResponse, readMainPage } from '../../state/main-page/main-page.records';
import { type Menus, readMenus } from '../../state/menus/menu-item';
import { type AppStart, readAppStart } from './app-start.records';
import { LangsService } from './langs.service';

export interface LastStart {
  start: AppStart;
  /** The texts of organisations that keep them apart from the start's answer. */
  texts: AppVariables | null;
  menus: Menus | null;
}

/** What the customer saw last. It stands on the screen until the backend has told what is true today. */
@Injectable({ providedIn: 'root' })
export class LastStartService {
  private readonly apiCachedService = inject(ApiCachedService);
  private readonly langsService = inject(LangsService);
  private readonly networkStateService = inject(NetworkStateService);
  private readonly previewContextService = inject(PreviewContextService);

  /** Asked for at once, so that the device answers while the app gets ready. */
  private readonly stored = Promise.all([
    this.apiCachedService.appStart(),
    this.apiCachedService.mainPage(),
    this.apiCachedService.mainMenu(),
    this.langsService.findLast(),
  ]);
  /** The main page as it was, from the moment that it can be drawn until the backend has answered. */
  mainPage: MainPageResponse | null = null;

  /** Gives nothing where the texts are missing: they would change while the customer reads. */
  async read(): Promise<LastStart | null> {
    const [startAnswer, mainPage, menus, texts] = await this.stored;
    if (!startAnswer || !this.isLastCustomer) return null;
    const start = readAppStart(startAnswer);
    if (start.hasTextsApart && !texts) return null;
    this.mainPage = mainPage ? readMainPage(mainPage) : null;
    return { start, texts, menus: menus ? readMenus(menus) : null };
  }

  /** Not so in a preview, which may be of another brand. */
  private get isLastCustomer(): boolean {
    const isOffline = this.networkStateService.status === NetworkStatus.Error;
    return !this.previewContextService.envParams.o && !isOffline;
  }
}
