import { Injectable, inject } from '@angular/core';
import { ClockService } from '../clock/clock.service';
import { GlobalWindowToken } from '../start/tokens';
import { formatDateWithTZ } from './format-date-with-tz';
import type { EcomEvent } from './marketing-events.records';
import { measureVisitor } from './measure-visitor';
import { visitAddress } from './visit-address';

/** Who the customer is for the events service, and where in the app he is. */
@Injectable({ providedIn: 'root' })
export class EventsVisitorState {
  private readonly clockService = inject(ClockService);
  private readonly globalWindow = inject(GlobalWindowToken);
  private siteKey = '';
  private externalId = '';
  private visitorId?: string;
  private sessionKey: string | null = null;
  private route = '/';
  private title = '';
  private measures?: Record<string, unknown>;

  init(siteKey: string, externalId: string): void {
    this.siteKey = siteKey;
    this.externalId = externalId;
  }

  setVisitorId(id: string): void {
    this.visitorId = id;
  }

  getSessionKey(): string | null {
    return this.sessionKey;
  }

  setSessionKey(key: string): void {
    this.sessionKey = key;
  }

  setRoute(route: string): void {
    this.route = route;
  }

  setTitle(title: string): void {
    this.title = title;
  }

  /** What every event says, whatever it tells besides. */
  getEvent(name: string, postfix?: string): EcomEvent {
    const address = visitAddress(this.globalWindow, this.route);
    return {
      ecom_event_name: name,
      ecom_site_key: this.siteKey,
      ecom_visitor_id: this.visitorId,
      ecom_external_id: this.externalId,
      ecom_session_key: this.sessionKey,
      ecom_visit_url: postfix ? `${address}/${postfix}` : address,
      ecom_page_title: this.title,
      ecom_referrer: '',
      ecom_app_name: 'Мобильное приложение',
      ecom_visitor_date_time: formatDateWithTZ(new Date(this.clockService.now())),
      // Not earlier: to measure a page that is still being built would make it wait.
      ...(this.measures ??= measureVisitor(this.globalWindow)),
    };
  }
}
