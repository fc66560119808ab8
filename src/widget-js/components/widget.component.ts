import { WidgetElementType } from '../enums/widget-element-type';
import { WidgetModeType } from '../enums/widget-mode-type';
import { readCustomProps } from '../reading/element-readers';
import type { ButtonLookProps } from '../records/action-props';
import type {
  ElementProps,
  WidgetElementCustomProps,
  WidgetPageProps,
  WidgetRecord,
} from '../records/widget-record';
import type { PageToggle, WidgetEvents } from '../records/widget-events';
import { LONGEST_MOVE_MS, wait } from '../services/animate';
import { ListenersService, raise } from '../services/listeners.service';
import { type ModesManager, getModesManager } from '../services/modes-manager';
import type { Link } from '../services/read-link';
import type { WidgetsTrackService } from '../services/widgets-track.service';
import { ButtonElementComponent } from './elements/button-element.component';
import { FileElementComponent } from './elements/file-element.component';
import { ZkButtonElementComponent } from './elements/zk-button-element.component';
import { InputElementComponent } from './input-element.component';
import { WidgetActions } from './widget-actions';
import { WidgetData } from './widget-data';
import type { WidgetElementComponent } from './widget-element.component';
import { WidgetFrame } from './widget-frame';
import { WidgetPageComponent } from './widget-page.component';

/** The widget that takes the place of this one. */
export interface NextWidget {
  hash: string;
  pageId?: string;
}

export interface WidgetOptions {
  props: WidgetRecord;
  mode: WidgetModeType;
  /** Where the widget's layer or place is made. */
  container: Element;
  widgetsTrackService: WidgetsTrackService;
  elementsCustomProps?: WidgetElementCustomProps[];
  /** The page to begin with. */
  pageId?: string;
  /** What a game of the page around has won: the page to go to, once. */
  gamificationId?: string;
  gamificationPageId?: string;
  closeCallback?: (widget: WidgetComponent) => void;
  nextCallback?: (next: NextWidget, showId: string | null) => void;
}

/** One widget on the screen: its pages, of which one is to be seen, and what the customer gives to them. */
export class WidgetComponent {
  readonly hash: string;
  showId: string | null;
  readonly mode: WidgetModeType;
  readonly modesManager: ModesManager;
  readonly data = new WidgetData();
  currentPageId = '';

  private readonly options: WidgetOptions;
  private readonly listeners = new ListenersService();
  private readonly actions: WidgetActions;
  private frame: WidgetFrame | undefined;
  private pages: WidgetPageComponent[] = [];
  /** One page comes or goes at a time. Whoever asks meanwhile waits. */
  private moves: Promise<void> = Promise.resolve();
  private isShowTracked = false;
  private lastToggle: PageToggle | undefined;

  constructor(options: WidgetOptions) {
    this.options = options;
    this.hash = options.props.hash;
    this.showId = options.props.showId;
    this.mode = options.mode;
    this.modesManager = getModesManager(options.mode);
    this.actions = new WidgetActions(this, options);
  }

  get elements(): WidgetElementComponent[] {
    return this.pages.flatMap(({ elements }) => elements);
  }

  /** What the customer can fill in, on all pages. */
  get inputs(): InputElementComponent[] {
    return this.elements.filter((element) => element instanceof InputElementComponent);
  }

  /** Set while a file of the customer is still being read. */
  get reading(): Promise<unknown> | undefined {
    const readings = this.inputs.flatMap((input) =>
      input instanceof FileElementComponent ? (input.reading ?? []) : [],
    );
    return readings.length ? Promise.all(readings) : undefined;
  }

  get isOpen(): boolean {
    return !!this.frame;
  }

  async show(): Promise<void> {
    if (this.frame) return;
    const { props, container, pageId } = this.options;
    const frame = new WidgetFrame(container, { ...props, mode: this.mode }, this.listeners, {
      dismiss: () => void this.close(),
      // On other pages of the app, films and timers of the widget stop.
      changeSight: (visible) => raise(frame.widget, 'togglePage', { pageId: this.currentPageId, visible }),
    });
    this.frame = frame;
    try {
      this.listeners.hear(this.frame.widget, 'pageShowed', (toggle) => this.actions.onPageShowed(toggle));
      const pages = this.mode === WidgetModeType.IMAGE ? props.pages.slice(0, 1) : props.pages;
      this.pages = pages.map((page) => this.createPage(page));
      const styled = frame.whenStyled();
      // For a picture of the page, the caller gets it at once.
      if (this.mode !== WidgetModeType.IMAGE) await styled;
      const first = this.pages.find(({ id }) => id === pageId) ?? this.pages[0];
      const shown = this.move(() => {
        const shown = this.showPage(first);
        // After the first page has been filled, so that it doesn't repeat its own start values.
        for (const page of this.pages) page.reportStartValues();
        return shown;
      }).then(() => this.trackShow());
      // With a delay, the caller doesn't wait until the page has come.
      if (!first.delay) await shown;
    } catch (error) {
      this.remove();
      throw error;
    }
  }

  getFirstPageWrapper(): HTMLElement {
    return this.pages[0].wrapper;
  }

  /** Hides the page that is there and shows another one. */
  async changePage(id: string | undefined): Promise<void> {
    const next = this.pages.find((page) => page.id === id);
    if (!next) return console.warn(`Widget ${this.hash} has no page "${id}"`);
    await this.move(async () => {
      const shown = this.pages.find(({ isShowed }) => isShowed);
      if (shown) await this.hidePage(shown);
      if (this.frame) await this.showPage(next);
    });
  }

  async close(next?: NextWidget): Promise<void> {
    // No page has shown yet, so there is nothing to hide first.
    if (this.frame?.isEmpty) return this.remove();
    await this.move(async () => {
      this.frame!.uncover();
      const shown = this.pages.find(({ isShowed }) => isShowed);
      if (shown) await this.hidePage(shown);
      if (!this.frame) return;
      this.remove();
      if (next) this.options.nextCallback?.(next, this.showId);
    });
  }

  closeImmediately(): void {
    this.remove();
  }

  /** Runs something when no page is on its way any more. */
  async whenStill(work: () => void): Promise<void> {
    await this.moves;
    if (this.frame) work();
  }

  /** Whether all is well on the page that is to be seen. With `isMarked`, the customer reads what isn't. */
  validateData(isMarked: boolean): boolean {
    const isValid = this.inputs
      .filter(({ props }) => props.pageId === this.currentPageId)
      .every((input) => input.getValid());
    if (!isValid && isMarked) for (const input of this.inputs) input.markInputAsTouched();
    return isValid;
  }

  /** Greys out what would send a form that isn't complete. */
  setDisabledButton(): void {
    const isDisabled = !this.validateData(false);
    for (const element of this.elements) {
      if (element instanceof ButtonElementComponent) element.setDisabled(isDisabled);
    }
    if (!this.actions.isRegistering) this.setDisabledAndLabel(isDisabled);
  }

  /** What goes for all lead buttons: without a label, they have their own again. */
  setDisabledAndLabel(isDisabled: boolean, label?: string): void {
    for (const element of this.elements) {
      if (!(element instanceof ZkButtonElementComponent)) continue;
      element.setDisabled(isDisabled);
      element.setLabel(label);
    }
  }

  say(text: string, look: ButtonLookProps): void {
    this.frame?.say(text, look);
  }

  makeWayFor(link: Link): void {
    this.frame?.makeWayFor(link);
  }

  private trackShow(): void {
    if (!this.frame) return;
    const track = async () => {
      this.isShowTracked = true;
      this.showId = await this.options.widgetsTrackService.trackShow(this.hash, this.showId);
    };
    this.modesManager({
      onBasic: () => void track(),
      onStatic: () => void track(),
      onTest: () => this.frame?.addCloseButton(),
    });
  }

  private createPage(page: WidgetPageProps): WidgetPageComponent {
    const { props, elementsCustomProps = [] } = this.options;
    const component = new WidgetPageComponent({
      props: page,
      elementsProps: props.elementsProps.filter(
        (element) => element.pageId === page.id && this.isDrawn(element),
      ),
      elementsCustomProps: elementsCustomProps.map(readCustomProps),
      widget: this.frame!.widget,
      widgetMode: this.mode,
      listeners: this.listeners,
    });
    this.frame!.widget.append(component.wrapper);
    this.handlePageEvents(component.wrapper);
    return component;
  }

  private isDrawn(element: ElementProps): boolean {
    if (element.elementType !== WidgetElementType.LOGO) return true;
    return this.mode !== WidgetModeType.IMAGE && (this.options.props.logoEnabled || element.logo.enabled);
  }

  private handlePageEvents(wrapper: HTMLElement): void {
    const { actions, data, listeners } = this;
    /** Whatever a tap sets going. */
    const act = <Type extends 'buttonClick' | 'zkButtonClick' | 'cancelClick' | 'elementHover'>(
      type: Type,
      work: (detail: WidgetEvents[Type]) => void,
    ) =>
      listeners.hear(wrapper, type, (detail) => {
        this.frame?.ignoreSecondTap();
        work(detail);
      });
    act('buttonClick', (action) => actions.onButtonClick(action));
    act('zkButtonClick', (props) => void actions.onZkButtonClick(props));
    act('cancelClick', (action) => actions.onCancelClick(action));
    act('elementHover', (action) => actions.onHoverAction(action));
    listeners.hear(wrapper, 'timerEnd', (action) => void this.whenStill(() => actions.onTimerEnd(action)));
    listeners.hear(wrapper, 'dataChange', (entry) => {
      data.change(entry);
      this.setDisabledButton();
    });
    listeners.hear(wrapper, 'extraDataChange', (entry) => (data.last = entry));
    listeners.hear(wrapper, 'buttonClickLog', (entry) => data.clicks.push(entry));
  }

  private move(step: () => Promise<void>): Promise<void> {
    this.moves = this.moves
      .then(() => (this.frame ? step() : undefined))
      .catch((error: unknown) => this.giveUp(error));
    return this.moves;
  }

  /** Without a page to be seen, nothing else of the widget may stay over the app. */
  private giveUp(error: unknown): void {
    console.error(`Widget ${this.hash}:`, error);
    this.remove();
  }

  /** Before a pop-up's page is due there is nothing of it, and the app can be used. Among the app's blocks it has its place. */
  private async makeRoom(page: WidgetPageComponent): Promise<void> {
    const frame = this.frame!;
    const delay = this.mode === WidgetModeType.IMAGE ? 0 : page.delay;
    const isThereAtOnce = !delay || this.mode === WidgetModeType.STATIC;
    if (isThereAtOnce) frame.place(page);
    else frame.clear();
    if (delay) await wait(delay);
    if (this.frame && !isThereAtOnce) frame.place(page);
  }

  private async showPage(page: WidgetPageComponent): Promise<void> {
    const frame = this.frame!;
    this.currentPageId = page.id;
    page.updateElementsValuesFromSources(this.data.entries);
    await this.makeRoom(page);
    if (!this.frame) return;
    this.setDisabledButton();
    const toggle = this.announce(page, true);
    const shown = page.toggle(true, this.mode !== WidgetModeType.IMAGE);
    raise(frame.widget, 'pageShowed', toggle);
    // False once the customer has left the page.
    const isStillThere = () => this.frame && this.lastToggle === toggle;
    let haveAllCome = false;
    const settled = shown.then(() => {
      haveAllCome = true;
      if (isStillThere() && !frame.settle(page)) this.giveUp(`Page "${page.id}" has nothing to show`);
    });
    // Not for all elements: some come much later, and the page can be used and left before.
    await Promise.race([settled, wait(LONGEST_MOVE_MS)]);
    if (!haveAllCome && isStillThere()) frame.offerWayOut(page);
    page.isShowed = true;
  }

  private async hidePage(page: WidgetPageComponent): Promise<void> {
    this.frame!.release();
    this.announce(page, false);
    await page.toggle(false, this.mode !== WidgetModeType.IMAGE);
    page.isShowed = false;
  }

  private announce({ id: pageId }: WidgetPageComponent, visible: boolean): PageToggle {
    this.lastToggle = { pageId, visible };
    raise(this.frame!.widget, 'togglePage', this.lastToggle);
    return this.lastToggle;
  }

  private remove(): void {
    const { frame } = this;
    if (!frame) return;
    this.frame = undefined;
    this.options.closeCallback?.(this);
    this.listeners.removeAll();
    frame.remove();
    if (!this.isShowTracked) return;
    this.options.widgetsTrackService.trackClose(this.hash, this.showId, this.mode === WidgetModeType.STATIC);
  }
}
