import { type NextWidget, WidgetComponent, type WidgetOptions } from '../components/widget.component';
import { getBridge } from '../constants/addresses';
import { UNIQ_ID } from '../constants/uniq-id';
import { WidgetModeType } from '../enums/widget-mode-type';
import type { WidgetElementCustomProps, WidgetSettings } from '../records/widget-record';
import { transformWidget } from './widget-transformation.service';
import { getWidgetProps, getWidgetShowId } from './widgets-api.service';
import type { WidgetsTrackService } from './widgets-track.service';

/** Pause after a widget was closed: nobody wants it back at once. */
const PAUSE_MS = 2000;

/** What a game of the page around has won. */
export interface Gamification {
  gamification_id: string;
  /** The page of the widget that shows it. */
  id: string;
}

type CreationRequest = Omit<
  WidgetOptions,
  'props' | 'widgetsTrackService' | 'closeCallback' | 'nextCallback'
> & {
  hash: string;
  /** Asked for together with the widget, so that the customer waits for one answer instead of two. */
  showId: Promise<string | null> | null;
};

/** Where a pop-up stands that is asked for now: the page around may keep a place for it. */
const getPlace = () => getBridge().getPlace?.() ?? document.body;
/** Pop-ups are hidden on other pages of the app, and while it asks something itself. */
const isInSight = (place: Element) => getComputedStyle(place).display !== 'none';

/** Decides whether a widget may come, and knows those that are there. */
export class WidgetsManagerService {
  private readonly widgetsTrackService: WidgetsTrackService;
  private widgets: WidgetComponent[] = [];
  /** Pop-ups that have been asked for and aren't there yet. */
  private readonly awaited = new Set<string>();
  private imageWidget: WidgetComponent | undefined;

  constructor(widgetsTrackService: WidgetsTrackService) {
    this.widgetsTrackService = widgetsTrackService;
  }

  /** Tells whether the widget has come. */
  async showWidget(
    hash: string,
    showId: string | null,
    gamification?: Gamification,
    elementsCustomProps?: WidgetElementCustomProps[],
  ): Promise<boolean> {
    if (!this.canShowWidget(hash)) return false;
    this.awaited.add(hash);
    const isShown = await this.open({
      hash,
      showId: this.registerWidget(hash, showId),
      mode: WidgetModeType.BASIC,
      container: getPlace(),
      elementsCustomProps,
      gamificationId: gamification?.gamification_id,
      gamificationPageId: gamification?.id,
    });
    this.awaited.delete(hash);
    return isShown;
  }

  /** Without a show id, whatever the page has embedded of that hash goes: its place is gone already. */
  closeWidget(hash: string, showId: string | null): void {
    const found = this.widgets.filter((widget) => widget.hash === hash);
    if (showId) void found.find((widget) => widget.showId === showId)?.close();
    else
      found
        .filter(({ mode }) => mode === WidgetModeType.STATIC)
        .forEach((widget) => widget.closeImmediately());
  }

  closeAllWidgets(): void {
    for (const widget of [...this.widgets]) widget.closeImmediately();
    this.imageWidget?.closeImmediately();
  }

  async previewWidget(hash: string, elementsCustomProps?: WidgetElementCustomProps[]): Promise<void> {
    this.closeAllWidgets();
    await this.open({
      hash,
      showId: null,
      mode: WidgetModeType.TEST,
      container: getPlace(),
      elementsCustomProps,
    });
  }

  async manualPreviewWidget(
    settings: WidgetSettings,
    elementsCustomProps?: WidgetElementCustomProps[],
  ): Promise<void> {
    this.closeAllWidgets();
    const widget = this.manualCreateWidget(settings, WidgetModeType.TEST, elementsCustomProps);
    this.widgets.push(widget);
    await widget.show();
  }

  /** Draws the first page behind everything else, and gives it to whoever takes its picture. */
  getWidgetPreviewImage(settings: WidgetSettings): HTMLElement {
    this.imageWidget?.closeImmediately();
    this.imageWidget = this.manualCreateWidget(settings, WidgetModeType.IMAGE);
    void this.imageWidget.show();
    return this.imageWidget.getFirstPageWrapper();
  }

  async embedWidget(
    hash: string,
    containerId: string,
    elementsCustomProps?: WidgetElementCustomProps[],
  ): Promise<void> {
    // Gone if the page was made anew meanwhile: the new one asks for its widgets itself.
    const container = document.getElementById(containerId);
    if (!container) return console.warn(`Container "${containerId}" is undefined`);
    const showId = this.registerWidget(hash, null);
    await this.open({ hash, showId, mode: WidgetModeType.STATIC, container, elementsCustomProps });
  }

  private canShowWidget(hash: string): boolean {
    const isThere = this.widgets.some(
      (widget) => widget.hash === hash && widget.mode === WidgetModeType.BASIC,
    );
    const closed = this.widgetsTrackService.getCloseTime(hash) ?? -Infinity;
    return !isThere && !this.awaited.has(hash) && Date.now() - closed > PAUSE_MS;
  }

  /** Without an id the widget shows all the same, and marketing doesn't hear of it. */
  private async registerWidget(hash: string, showId: string | null): Promise<string | null> {
    return showId || getWidgetShowId(hash, null).catch(() => null);
  }

  /** Shows a widget, or nothing: nobody waits for an advertisement. */
  private async open(request: CreationRequest): Promise<boolean> {
    try {
      const widget = await this.createWidget(request);
      await widget.show();
      return widget.isOpen;
    } catch (error) {
      console.warn('Widget:', error);
      return false;
    }
  }

  private async createWidget({ hash, showId, ...options }: CreationRequest): Promise<WidgetComponent> {
    const { container, mode } = options;
    const wasInSight = isInSight(container);
    const [id, props] = await Promise.all([showId, getWidgetProps(hash)]);
    if (!container.isConnected) throw new Error(`The place of ${hash} is gone`);
    // On a slow network the customer may be doing something else by now, such as showing his code at the till.
    if (mode === WidgetModeType.BASIC && wasInSight && !isInSight(container))
      throw new Error(`The customer has gone on without ${hash}`);
    // Of previews that were asked for in a row, the last one counts.
    if (mode === WidgetModeType.TEST) this.closeAllWidgets();
    const widget = new WidgetComponent({
      ...options,
      props: { ...props, showId: id },
      widgetsTrackService: this.widgetsTrackService,
      closeCallback: (closed) => this.forget(closed),
      nextCallback: (next, lastShowId) => void this.showNext(next, lastShowId, options),
    });
    this.widgets.push(widget);
    return widget;
  }

  /** Shows the widget that a tap has asked for: without the pause after one that was closed lately. */
  private async showNext(
    { hash, pageId }: NextWidget,
    lastShowId: string | null,
    { mode, container, elementsCustomProps }: Omit<CreationRequest, 'hash' | 'showId'>,
  ): Promise<void> {
    const showId = getWidgetShowId(hash, lastShowId);
    await this.open({ hash, showId, mode, container, elementsCustomProps, pageId });
  }

  private manualCreateWidget(
    settings: WidgetSettings,
    mode: WidgetModeType,
    elementsCustomProps?: WidgetElementCustomProps[],
  ): WidgetComponent {
    const id = `${UNIQ_ID}${Date.now()}`;
    return new WidgetComponent({
      props: transformWidget({ ...settings, hash: id, showId: id }),
      mode,
      container: mode === WidgetModeType.IMAGE ? document.body : getPlace(),
      elementsCustomProps,
      widgetsTrackService: this.widgetsTrackService,
      closeCallback: (closed) => this.forget(closed),
    });
  }

  private forget(closed: WidgetComponent): void {
    this.widgets = this.widgets.filter((widget) => widget !== closed);
  }
}
