import { HttpContext, HttpErrorResponse } from '@angular/common/http';
import { Injectable, inject } from '@angular/core';
import { ApiSettingsService } from '../api/api-settings.service';
import { HttpService } from '../api/http.service';
import { IN_BACKGROUND } from '../api/network-status.interceptor';
import type { Operation } from '../api/operations';
import { type ApiResponseEnvelope, isAnswer } from '../api/records/api-response-envelope';
import { requestHeaders } from '../api/start-request';
import { untilDone } from '../api/until-done';
import { PlatformService } from '../platform/platform.service';
import { GlobalWindowToken } from '../start/tokens';
import { SettingsService } from '../storage/settings.service';

/** Name of the list on the device. One with "_token" stays there when all else is cleared. */
const storageName = 'left_tokens';
/** The backend's words when it has nobody behind a token. */
const nobody = ['Организация не найдена', 'Ошибка авторизации', 'Покупатель организации не найден'];
/** The order's context belongs to the token: the next customer would find the last one's address in it. */
const noOrder = {
  brand_id: null,
  city_id: null,
  type: null,
  address_id: null,
  takeaway_physical_sale_point_id: null,
  showcase_id: null,
  delivery_interval: null,
  delivery_date: null,
  is_nearest_delivery_time: true,
};

/** A customer who has logged out on this device. */
export interface Departure {
  /** By which the backend knows him here. */
  readonly token: string;
  readonly organizationId: string;
}

/**
 * Who has left the device without the backend having heard of it yet. It is told again and again, each customer by the
 * token that was his. Such a token serves nobody else: a late answer or a late request would throw the next one out.
 */
@Injectable({ providedIn: 'root' })
export class DeparturesService {
  private readonly apiSettingsService = inject(ApiSettingsService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly httpService = inject(HttpService);
  private readonly platformService = inject(PlatformService);
  private readonly settingsService = inject(SettingsService);

  has(token: string): boolean {
    return this.list.some((departure) => departure.token === token);
  }

  note(departure: Departure): Promise<void> {
    return this.keep([...this.without(departure), departure]);
  }

  strike(departure: Departure): Promise<void> {
    return this.keep(this.without(departure));
  }

  /** Tells whether the token can serve the next customer. Rejects with the backend's "no", or without an answer. */
  async tell(departure: Departure): Promise<boolean> {
    const answer = await this.ask(departure, 'logout').catch(() => null);
    const isHeard = answer?.success === true || isNobody(answer);
    // It may have heard it all the same, now or before, when only its answer was lost.
    if (!isHeard && !isNobody(await this.ask(departure, 'buyer-info'))) {
      // eslint-disable-next-line @typescript-eslint/only-throw-error -- callers show the backend's own "no"
      throw answer ?? new Error('No answer to logout');
    }
    const cleared = await this.ask(departure, 'set-state', { items: noOrder });
    return cleared.success || isNobody(cleared);
  }

  /** For the start: tells the backend of all who have left before. */
  tellAll(): void {
    for (const departure of this.list) {
      void untilDone(async () => {
        if (!(await this.tell(departure))) throw new Error("The last customer's order is still there");
        await this.strike(departure);
      });
    }
  }

  private async ask(
    { token, organizationId }: Departure,
    operation: Operation,
    data = {},
  ): Promise<ApiResponseEnvelope> {
    const headers = requestHeaders(this.globalWindow, this.platformService, token);
    try {
      const answer = await this.httpService.post({
        url: this.apiSettingsService.getUrl() + operation,
        data,
        headers: { ...headers, OrganizationId: organizationId },
        context: new HttpContext().set(IN_BACKGROUND, true),
      });
      return isAnswer(answer) ? answer : await Promise.reject(new Error(`No answer to ${operation}`));
    } catch (error) {
      if (!(error instanceof HttpErrorResponse) || error.status !== 401) throw error;
      return { success: false, error_description: nobody[1] };
    }
  }

  private get list(): readonly Departure[] {
    return this.settingsService.getRecord<Departure[]>(storageName) ?? [];
  }

  private without({ token }: Departure): Departure[] {
    return this.list.filter((departure) => departure.token !== token);
  }

  private keep(list: readonly Departure[]): Promise<void> {
    return list.length
      ? this.settingsService.set(storageName, JSON.stringify(list))
      : this.settingsService.remove(storageName);
  }
}

const isNobody = (answer: ApiResponseEnvelope | null) =>
  !!answer && !answer.success && nobody.includes(answer.error_description ?? '');
