import { getBridge } from '../constants/addresses';
import { EcomEventType } from '../enums/events';
import { InputElementName } from '../enums/input-element-name';
import type { EventFields, WidgetDataEntry } from '../records/widget-events';
import { getWidgetShowId } from './widgets-api.service';

/** The entry is undefined for an event about the last tap when there was none. */
type DataList = (WidgetDataEntry | undefined)[];

/** Tells marketing what happens to widgets, and remembers when each was closed. */
export class WidgetsTrackService {
  private readonly closedWidgets = new Map<string, number>();

  getCloseTime(hash: string): number | undefined {
    return this.closedWidgets.get(hash);
  }

  /** Gives the id under which marketing knows the show: one that has none yet is registered once more. */
  async trackShow(hash: string, showId: string | null): Promise<string | null> {
    const id = showId || (await getWidgetShowId(hash, null).catch(() => null));
    if (id) this.send(EcomEventType.SHOW, id);
    return id;
  }

  trackClose(hash: string, showId: string | null, isStatic: boolean): void {
    if (!isStatic) this.closedWidgets.set(hash, Date.now());
    this.send(EcomEventType.CLOSE, showId);
  }

  trackSubmit(showId: string | null, data: DataList, gamificationId?: string): void {
    this.send(EcomEventType.SUBMIT, showId, data, gamificationId);
  }

  trackButtonClick(showId: string | null, data: DataList): void {
    this.send(EcomEventType.BUTTON_CLICK, showId, data);
  }

  trackButtonCancel(showId: string | null, data: DataList): void {
    this.send(EcomEventType.BUTTON_CANCEL, showId, data);
  }

  trackTimerEnd(showId: string | null, data: DataList): void {
    this.send(EcomEventType.TIMER_END, showId, data);
  }

  private send(name: EcomEventType, showId: string | null, data?: DataList, gamificationId?: string): void {
    const fields: EventFields = {
      widget_meta: { widget_show_id: showId, ...(gamificationId && { gamification_id: gamificationId }) },
      ...(data && { widget_data: data.map((entry) => sanitizeEntry(entry)) }),
    };
    const { processEvent } = getBridge();
    if (processEvent) processEvent(name, fields);
    else console.log(name, fields);
  }
}

/** An empty value has one form, whatever the input makes of it. */
function sanitizeEntry({ id, type, value }: Partial<WidgetDataEntry> = {}) {
  return { type, id, value: value || (type === InputElementName.PHONE ? 0 : '') };
}
