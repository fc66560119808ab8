import { Injectable, inject } from '@angular/core';
import { Subject } from 'rxjs';
import { ApiService } from '../../core/api/api.service';
import { AlertService } from '../../core/overlay/alert.service';
import { PlatformService } from '../../core/platform/platform.service';
import { GlobalWindowToken } from '../../core/start/tokens';
import { type VkIdStateResponse, readLoginSettings } from '../login-settings';
import { vkIdSdk } from './vk-id-sdk';
import { VkIdAuthResult, VkIdPlugin } from './vk-id.plugin';

export interface VkIdAuthPayload {
  code: string;
  state: string;
  device_id: string;
  type: string;
  redirectURI?: string;
}

/**
 * Links of this site that open the app are the way back from a sign-in. They may have a scheme of the app's own,
 * whose host older web views do not tell.
 */
const SERVICE_LINK = /^[\w+.-]+:\/\/([\w-]+\.)*vk\.com([/?#]|$)/i;
const SCOPE = ['email', 'phone'];
const PAYLOAD_PARAMS = ['type', 'code', 'state', 'device_id'] as const;

function readPayload(query: URLSearchParams): VkIdAuthPayload | null {
  const values = PAYLOAD_PARAMS.map((name) => [name, query.get(name)]);
  return values.every(([, value]) => value) ? (Object.fromEntries(values) as VkIdAuthPayload) : null;
}

/**
 * Signs in with VK ID. Phones do it in the app; browsers leave for the service's page and come back with the
 * result in the address, which is all that links the two page loads.
 */
@Injectable({ providedIn: 'root' })
export class VkIdService {
  private readonly alertService = inject(AlertService);
  private readonly apiService = inject(ApiService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly platformService = inject(PlatformService);
  private readonly plugin = inject(VkIdPlugin);
  private readonly authSuccessEvent = new Subject<VkIdAuthPayload>();
  readonly authSuccessEvent$ = this.authSuccessEvent.asObservable();

  /** Lets the service's own script draw its button, on the web. */
  async initSdk({ state, code_challenge }: VkIdStateResponse, container: HTMLElement): Promise<void> {
    if (!this.platformService.isWeb || !(await this.isUsable())) return;
    const sdk = vkIdSdk(this.globalWindow);
    if (!sdk) return console.error('The VK ID script is missing on this page');
    const { origin, search } = this.globalWindow.location;
    sdk.Config.init({
      app: Number(this.globalWindow.VK_ID_CLIENT_ID),
      redirectUrl: origin + search,
      codeChallenge: code_challenge,
      state,
      scope: SCOPE.join(' '),
      mode: sdk.ConfigAuthMode.Redirect,
    });
    new sdk.OneTap()
      .render({ container, scheme: sdk.Scheme.LIGHT, lang: sdk.Languages.RUS })
      // The button tells the customer itself what went wrong.
      .on(sdk.WidgetEvents.ERROR, () => undefined);
  }

  /** Signs in on phones. Nothing, where that is not possible. */
  async auth({ state, code_challenge }: VkIdStateResponse): Promise<VkIdAuthResult | null> {
    if (!(await this.isUsable()) || this.platformService.isWeb) return null;
    return this.plugin.auth({
      clientId: this.globalWindow.VK_ID_CLIENT_ID,
      clientSecret: this.globalWindow.VK_ID_CLIENT_SECRET,
      state,
      codeChallenge: code_challenge,
      scope: SCOPE,
    });
  }

  async showError(): Promise<void> {
    await this.alertService.error('Не удалось авторизоваться. Попробуйте еще раз.');
  }

  isCallbackLink(link: string): boolean {
    return SERVICE_LINK.test(link);
  }

  /** Whether this page load brought a sign-in result along. */
  get isReturning(): boolean {
    return !!(readPayload(new URLSearchParams(this.globalWindow.location.search)) ?? this.getPayload());
  }

  /** Moves a sign-in result from the page's query behind its route, where a reload of the app finds it. */
  checkSearchParams(): void {
    const { origin, pathname, search } = this.globalWindow.location;
    const query = new URLSearchParams(search);
    const payload = readPayload(query);
    if (!payload) return;
    PAYLOAD_PARAMS.forEach((name) => query.delete(name));
    const result = new URLSearchParams(PAYLOAD_PARAMS.map((name) => [name, payload[name]]));
    this.globalWindow.location.replace(`${origin}${pathname}?${query.toString()}#?${result.toString()}`);
  }

  /** The result that this page load came back with, until it has been used. */
  getPayload(): VkIdAuthPayload | null {
    const [, query = ''] = this.globalWindow.location.hash.split('?', 2);
    return readPayload(new URLSearchParams(query));
  }

  /** A code works once: left in the address, it would start the sign-in again at every reload. */
  forgetPayload(): void {
    const { pathname, search, hash } = this.globalWindow.location;
    this.globalWindow.history.replaceState(
      this.globalWindow.history.state,
      '',
      pathname + search + hash.split('?')[0],
    );
  }

  /** Whether the sheet in which the customer has begun is still there. */
  get isAwaited(): boolean {
    return this.authSuccessEvent.observed;
  }

  sendAuthSuccessEvent(payload: VkIdAuthPayload): void {
    this.authSuccessEvent.next(payload);
  }

  /** An address may bring the client id of its own; a page for ordering alone keeps the one it has. */
  setQueryParams({ vkIdClientId }: Record<string, string | undefined>): void {
    if (vkIdClientId && !this.globalWindow.WEB_MO) this.globalWindow.VK_ID_CLIENT_ID = vkIdClientId;
  }

  private async isUsable(): Promise<boolean> {
    const { login_vk_enabled } = readLoginSettings(await this.apiService.getLoginSettings());
    if (!login_vk_enabled) return false;
    const { VK_ID_CLIENT_ID, VK_ID_CLIENT_SECRET } = this.globalWindow;
    if (this.platformService.isWeb ? VK_ID_CLIENT_ID : VK_ID_CLIENT_ID && VK_ID_CLIENT_SECRET) return true;
    console.error(
      this.platformService.isWeb
        ? 'VK_ID_CLIENT_ID is not defined'
        : 'VK_ID_CLIENT_ID or VK_ID_CLIENT_SECRET is not defined',
    );
    return false;
  }
}
