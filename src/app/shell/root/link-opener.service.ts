import { Injectable, inject } from '@angular/core';
import { ActivatedRoute, Params, Router } from '@angular/router';
import { filter, first, firstValueFrom, from, map, switchMap, tap } from 'rxjs';
import { AppStateService } from '../../core/app-state/app-state.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { AppPlugin } from '../../core/platform/app.plugin';
import { UrlParseService } from '../../core/start/url-parse.service';
import { VkIdService } from '../../login/vk-id/vk-id.service';
import { NavigationActionService } from '../navigation-action/navigation-action.service';

const TABLE_PARAM = 'qr-url-desk';

/** Links that open the app: a table's code, the way back from a VK ID sign-in, or any page. */
@Injectable({ providedIn: 'root' })
export class LinkOpenerService {
  private readonly app = inject(AppPlugin);
  private readonly appState = inject(AppStateService);
  private readonly appLoading = inject(AppLoadingStateService);
  private readonly metrica = inject(MetricaService);
  private readonly navigation = inject(NavigationService);
  private readonly navigationAction = inject(NavigationActionService);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly urlParse = inject(UrlParseService);
  private readonly vkId = inject(VkIdService);

  initUrlOpenSub(): void {
    void this.app.addListener('appUrlOpen', async ({ url }) => {
      await this.mainPageLoaded();
      await this.handleDeepLink(url);
    });
  }

  /** Follows the web address: only its first table is registered, later ones are the same visit. */
  initWebQueryParamsSub(): void {
    from(this.mainPageLoaded())
      .pipe(
        switchMap(() => this.route.queryParams),
        tap((params: Params) => this.vkId.setQueryParams(params)),
        map((params: Params) => this.getQrUrlDeskParam(params[TABLE_PARAM] as string | undefined)),
        filter((table) => !!table),
        first(),
      )
      .subscribe({
        next: (table) => this.registerDeskAfterSignIn(table as string),
        error: (error: unknown) => console.error('Open desk for web error', error),
      });
  }

  async handleDeepLink(link: string): Promise<void> {
    if (this.vkId.isCallbackLink(link)) return this.handleVkIdAuthDeeplink(link);
    try {
      const { searchParams, pathname } = new URL(link);
      const table = searchParams.get(TABLE_PARAM);
      if (table) return this.registerDesk(table);
      await this.metrica.trackStart('deeplink');
      await this.navigation.removeAllModals();
      await this.router.navigateByUrl(pathname);
    } catch (error) {
      console.error('appUrlOpen error', error);
    }
  }

  private handleVkIdAuthDeeplink(link: string): void {
    const [address, query] = link.split('?');
    const params = new URLSearchParams(query);
    const [code, state, type, device_id] = ['code', 'state', 'type', 'device_id'].map((name) =>
      params.get(name),
    );
    if (!code || !state || !type || !device_id) return;
    const redirectURI = `${address}?oauth2_params=${params.get('oauth2_params') ?? ''}`;
    this.vkId.sendAuthSuccessEvent({ code, state, type, device_id, redirectURI });
  }

  private getQrUrlDeskParam(value?: string): string | undefined {
    return value || this.urlParse.getQueryParam(TABLE_PARAM);
  }

  private registerDeskAfterSignIn(table: string): void {
    if (this.vkId.getPayload()) this.vkId.setAfterAuthAction(() => this.registerDesk(table));
    else this.registerDesk(table);
  }

  private registerDesk(table: string): void {
    this.navigationAction.doAction({ action: 'register_desk_from_deeplink', action_param: table });
  }

  /** Links wait for the first screen, so that nothing runs before the app knows its customer and shop. */
  private async mainPageLoaded(): Promise<void> {
    await firstValueFrom(this.appState.readyToLoad());
    await firstValueFrom(this.appLoading.isMainPageLoaded$.pipe(filter(Boolean)));
  }
}
