import { Injectable, inject } from '@angular/core';
import { PREVIEW_PREFIX, StorageService } from '../storage/storage.service';
import { hasOrganization } from './has-organization';
import { ReadyServiceBase } from './ready-service.base';
import { GlobalWindowToken } from './tokens';
import { UrlParseService } from './url-parse.service';

export interface PreviewParams {
  /** The organisation to preview. */
  o: string;
  /** The device token to preview with. */
  t: string | null;
  tavik_api_url?: string;
}

/** What the page's address says about a preview start: whose app to show, and as which customer. */
@Injectable({ providedIn: 'root' })
export class PreviewContextService extends ReadyServiceBase {
  protected readonly serviceName = 'PreviewContextService';

  readonly envParams: PreviewParams = { o: '', t: null };
  readonly prefix = PREVIEW_PREFIX;
  queryParams: Partial<Record<string, string>> = {};

  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly storageService = inject(StorageService);
  private readonly urlParseService = inject(UrlParseService);

  constructor() {
    super([]);
  }

  /** Forgets the token for good: the page is about to reload with the address it has. */
  removeToken(): void {
    this.envParams.t = null;
    this.storageService
      .remove(`${this.prefix}t`)
      .catch((error: unknown) =>
        console.error('[PreviewContextService] The token could not be removed', error),
      );
    this.urlParseService.forgetQueryParam('t');
  }

  protected override async doInit(): Promise<void> {
    this.queryParams = Object.fromEntries(
      this.urlParseService.getParamsList().map((param) => param.split('=').slice(0, 2)),
    ) as typeof this.queryParams;
    // Any other page has real customers: there a link must not be able to
    // slip in somebody else's login or send the customer's events elsewhere.
    if (!hasOrganization(this.globalWindow)) await this.readPreviewParams();
    this.initResolve();
  }

  private async readPreviewParams(): Promise<void> {
    const id = await this.readParam('o');
    this.envParams.o = id;
    this.globalWindow.ORGANIZATION_ID = id;
    this.globalWindow.ORGANIZATIONS = JSON.stringify([{ id, name: 'Россия', countryCode: 'RU' }]);

    const eventsUrl = await this.readParam('tavik_api_url');
    this.envParams.tavik_api_url = eventsUrl;
    this.globalWindow.TAVIK_API_URL = eventsUrl;

    this.envParams.t = (await this.readParam('t')) || null;
  }

  /** The address decides. One without any parameters repeats the last preview on this device. */
  private async readParam(name: keyof PreviewParams): Promise<string> {
    const key = this.prefix + name;
    if (!this.urlParseService.search) {
      const { value } = await this.storageService.get(key);
      return typeof value === 'string' ? value : '';
    }
    const value = this.queryParams[name] ?? '';
    if (value) await this.storageService.set(key, value);
    return value;
  }
}
