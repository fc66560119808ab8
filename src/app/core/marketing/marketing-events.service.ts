/*
 * Takes events from screens, services, widgets and class decorators, and passes them through one
 * gate to the enricher. The gate exists from construction, so callers need not wait for init. That
 * method first offers the bridge and loads the widgets, then fills the visitor state, and only
 * then connects the gate and starts the ping and the closing event. Without a project key it stops
 * after the widgets.
 */
import { DestroyRef, Injectable, Injector, inject } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { fromEvent, interval } from 'rxjs';
import { untilDone } from '../api/until-done';
import { IntegrationSettingsStateService } from '../integration-settings/integration-settings-state.service';
import { DeviceIdService } from '../platform/device-id.service';
import { GlobalWindowToken } from '../start/tokens';
import { EventDispatchGate } from './event-dispatch-gate';
import { EventsVisitorState } from './events-visitor-state';
import { ManualEvents } from './manual-events';
import { WidgetService } from './widget.service';

const PING_MS = 5000;

/** Tells the marketing events service what customers do, where an organisation uses it. */
@Injectable({ providedIn: 'root' })
export class MarketingEventsService {
  /**
   * The first instance stays registered until its injector is destroyed. A later one does not
   * replace it.
   */
  private static instance?: MarketingEventsService;

  private readonly destroyRef = inject(DestroyRef);
  private readonly deviceIdService = inject(DeviceIdService);
  private readonly gate = new EventDispatchGate();
  private readonly injector = inject(Injector);
  private readonly globalWindow = inject(GlobalWindowToken);
  private readonly integrationSettingsStateService = inject(IntegrationSettingsStateService);
  private readonly visitor = inject(EventsVisitorState);
  private readonly widgetService = inject(WidgetService);
  private readonly events = new ManualEvents((event) => this.gate.dispatch(event));

  constructor() {
    MarketingEventsService.instance ??= this;
    this.destroyRef.onDestroy(() => {
      // A second instance that is destroyed must not take away the one still registered.
      if (MarketingEventsService.instance === this) MarketingEventsService.instance = undefined;
    });
  }

  /** For marks on classes, which have no injector to ask. */
  static getTavikInstance(): MarketingEventsService | undefined {
    return this.instance;
  }

  /** Called once the first screen stands: nothing of this may hold it up. Events from before have been kept. */
  async init(): Promise<void> {
    // The bridge stands before the widget script is asked for, so the script can call it as soon
    // as it runs.
    this.openBridge();
    this.widgetService.loadBundle();
    const projectKey = this.integrationSettingsStateService.getTavikProjectKey();
    if (!projectKey) return this.gate.pass();
    // The key and device id must be set before the gate opens: the enricher reads them as each
    // event passes, and kept events would otherwise leave with empty ones.
    this.visitor.init(projectKey, await this.readDeviceId());
    // What has happened by now waits for it, forms included.
    const { EventEnricher } = await untilDone(() => import('./event-enricher'));
    // The enricher's class arrives with the import, so it is asked of the injector here and not in
    // a field. After an await `inject` no longer works, which is also why the streams below are
    // given `destroyRef`.
    this.gate.init(this.injector.get(EventEnricher));
    interval(PING_MS)
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.dispatchEvent('ecom_online'));
    // Not `unload`, which phones often leave out.
    fromEvent(this.globalWindow, 'pagehide')
      .pipe(takeUntilDestroyed(this.destroyRef))
      .subscribe(() => this.dispatchEvent('ecom_close'));
  }

  dispatchEvent(name: string, fields: Record<string, unknown> = {}): void {
    // The fields are spread last, so an `ecom_event_name` among them replaces the name.
    this.gate.dispatch({ ecom_event_name: name, ...fields });
  }

  getState(): EventsVisitorState {
    return this.visitor;
  }

  getEvents(): ManualEvents {
    return this.events;
  }

  private openBridge(): void {
    // An object that is already on the window is extended, not replaced, so whatever others have
    // put there stays, and so do their references to it.
    this.globalWindow.ecom = Object.assign(this.globalWindow.ecom ?? {}, {
      processEvent: (name: string, fields: Record<string, unknown>) => this.dispatchEvent(name, fields),
      getSessionKey: () => this.visitor.getSessionKey(),
    });
  }

  /**
   * Gives an empty id when the device refuses. A rejection passed on would end init before the
   * gate is connected.
   */
  private async readDeviceId(): Promise<string> {
    try {
      return await this.deviceIdService.getUniqueDeviceId();
    } catch (error) {
      console.error('[MarketingEventsService] The device does not tell its id', error);
      return '';
    }
  }
}
