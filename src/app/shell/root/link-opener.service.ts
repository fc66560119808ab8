import { Injectable, inject } from '@angular/core';
import { ActivatedRoute, Router } from '@angular/router';
import { filter, first, firstValueFrom, from, map, switchMap, tap } from 'rxjs';
import { AuthService } from '../../core/auth/auth.service';
import { MetricaService } from '../../core/metrica/metrica.service';
import { NavigationService } from '../../core/navigation/navigation.service';
import { AppLoadingStateService } from '../../core/platform/app-loading-state.service';
import { AppPlugin } from '../../core/platform/app.plugin';
import { StartProgressService } from '../../core/start/start-progress.service';
import { UrlParseService } from '../../core/start/url-parse.service';
import { AcceptNotificationsService } from '../../login/accept-notifications/accept-notifications.service';
import { type VkIdAuthPayload, VkIdService } from '../../login/vk-id/vk-id.service';
import { TABLE_PARAM } from '../../order-options/table/table-param';
import { NavigationActionService } from '../../page/navigation-action/navigation-action.service';

/** Links that open the app: a table's code, the way back from a VK ID sign-in, or any page. */
@Injectable({ providedIn: 'root' })
export class LinkOpenerService {
  private readonly acceptNotificationsService = inject(AcceptNotificationsService);
  private readonly app = inject(AppPlugin);
  private readonly appLoadingStateService = inject(AppLoadingStateService);
  private readonly authService = inject(AuthService);
  private readonly metricaService = inject(MetricaService);
  private readonly navigationService = inject(NavigationService);
  private readonly navigationActionService = inject(NavigationActionService);
  private readonly startProgressService = inject(StartProgressService);
  private readonly route = inject(ActivatedRoute);
  private readonly router = inject(Router);
  private readonly urlParseService = inject(UrlParseService);
  private readonly vkIdService = inject(VkIdService);

  initUrlOpenSub(): void {
    void this.app.addListener('appUrlOpen', async ({ url }) => {
      await this.appStarted();
      await this.handleDeepLink(url);
    });
  }

  /** Follows the web address: only its first table is registered, later ones are the same visit. */
  initWebQueryParamsSub(): void {
    from(this.appStarted())
      .pipe(
        switchMap(() => this.route.queryParams),
        tap((params) => this.vkIdService.setQueryParams(params)),
        map((params) => (params[TABLE_PARAM] as string) || this.urlParseService.getQueryParam(TABLE_PARAM)),
        filter(Boolean),
        first(),
      )
      .subscribe({
        next: (table) => this.registerDesk(table),
        error: (error: unknown) => console.error('Open desk for web error', error),
      });
  }

  private async handleDeepLink(link: string): Promise<void> {
    if (this.vkIdService.isCallbackLink(link)) return this.handleVkIdAuthDeeplink(link);
    try {
      const { searchParams, pathname } = new URL(link);
      const table = searchParams.get(TABLE_PARAM);
      if (table) return this.registerDesk(table);
      void this.metricaService.trackStart('deeplink');
      await this.navigationService.removeAllModals();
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
    const payload = { code, state, type, device_id, redirectURI };
    if (this.vkIdService.isAwaited) this.vkIdService.sendAuthSuccessEvent(payload);
    else if (!this.authService.isLogged) void this.finishVkIdSignIn(payload);
  }

  /** Opens the login again: the phone has closed the app during the sign-in, and the sheet with it. */
  private async finishVkIdSignIn(vkIdAuthPayload: VkIdAuthPayload): Promise<void> {
    await this.navigationService.openLoginConfirmModal({ vkIdAuthPayload });
    await this.acceptNotificationsService.openModal();
  }

  private registerDesk(table: string): void {
    this.navigationActionService.doAction({ action: 'register_desk_from_deeplink', action_param: table });
  }

  /** Links wait for this: before, the app knows no shop yet, and a page would close the questions of the start. */
  private async appStarted(): Promise<void> {
    await this.startProgressService.settled.ready();
    // Not for the main page, which may take a minute or fail: whoever sits at a table doesn't need it.
    await firstValueFrom(
      this.appLoadingStateService.isSplashScreenVisible$.pipe(filter((isVisible) => !isVisible)),
    );
  }
}
