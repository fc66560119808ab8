import { uniq } from '../constants/uniq-id';
import { WidgetModeType } from '../enums/widget-mode-type';
import type { ButtonLookProps } from '../records/action-props';
import type { Margins } from '../records/widget-record';
import { fontStyle, px } from '../services/css-values';
import type { ListenersService } from '../services/listeners.service';
import { makeElement } from '../services/make-element';
import { type Link, readLink } from '../services/read-link';
import { SECOND_TAP_MS, ignoreSecondTap } from '../services/second-tap';
import { Modality } from './modality';
import { WidgetBox } from './widget-box';
import { WidgetCustomElement } from './widget-custom-element';
import type { WidgetPageComponent } from './widget-page.component';

/**
 * Priority at the phone's back button: after all that may lie over a widget, as the app's side menu at 99, and before its
 * pages at 10.
 */
const BACK_PRIORITY = 50;
/** Room that a finger needs beside a widget to leave it by a tap there. */
const FINGER_PX = 44;

interface BackButtonEvent extends Event {
  detail: { register(priority: number, work: () => void): void };
}

interface Handlers {
  /** The customer wants the widget to go, or its place has gone. */
  dismiss: () => void;
  /** The app has something else to show for a while, or is done with that. */
  changeSight: (isInSight: boolean) => void;
}

/**
 * Where a widget stands: over a page of the app, or in a place of its own there. It goes as a whole, whatever has
 * happened. The frame itself stands outside the root that holds the widget's pages, so that no styles of theirs can
 * widen it.
 */
export class WidgetFrame {
  /** The widget's root. */
  readonly widget: HTMLElement;
  private readonly shield = new WidgetCustomElement();
  private readonly overlay = makeElement('div', { class: uniq('widget-overlay'), hidden: true });
  private readonly holder: HTMLElement;
  private readonly box: WidgetBox;
  private readonly modality: Modality;
  private readonly mode: WidgetModeType;
  private readonly listeners: ListenersService;
  private readonly handlers: Handlers;
  private isInSight: boolean;
  private page: WidgetPageComponent | undefined;
  /** Whether the page is neither coming nor going. What is on its way out takes no taps. */
  private movement: 'in' | 'out' | undefined;
  private cameAt = 0;
  private lastTap: MouseEvent | undefined;
  private notice: HTMLElement | undefined;
  /** A cross of the frame's own, for widgets without a way out. */
  private wayOut: HTMLElement | undefined;

  constructor(
    container: Element,
    { hash, mode, margins }: { hash: string; mode: WidgetModeType; margins: Margins },
    listeners: ListenersService,
    handlers: Handlers,
  ) {
    this.mode = mode;
    this.listeners = listeners;
    this.handlers = handlers;
    this.isInSight = getComputedStyle(container).display !== 'none';
    this.widget = makeElement('div', { class: uniq('widget'), id: uniq(`widget-${hash}`), tabindex: -1 });
    this.shield.elementsContainer.append(this.widget);
    const { widget, isEmbedded } = this;
    const holder = makeElement('div', { class: uniq(isEmbedded ? 'widget-static' : 'widget-holder') });
    this.holder = holder;
    this.box = new WidgetBox(this.shield, { holder, widget, isEmbedded, margins, listeners });
    holder.append(this.overlay, this.box.element);
    this.modality = new Modality(this.holder, this.widget);
    if (mode === WidgetModeType.IMAGE) {
      this.holder.classList.add(uniq('widget-holder_behind'));
      this.holder.inert = true;
    }
    container.append(this.holder);
    this.listen();
  }

  private get isEmbedded(): boolean {
    return this.mode === WidgetModeType.STATIC;
  }

  /** Whether it lies over the app, instead of in its page or behind it. */
  private get isPopUp(): boolean {
    return !this.isEmbedded && this.mode !== WidgetModeType.IMAGE;
  }

  /** Whether nothing of the widget is there yet. */
  get isEmpty(): boolean {
    return !this.page;
  }

  whenStyled(): Promise<void> {
    return this.shield.whenStyled();
  }

  /** Puts a page into its place, and says how far it has to travel to get there. */
  place(page: WidgetPageComponent): void {
    if (this.isEmpty) this.cameAt = Date.now();
    this.page = page;
    this.movement = 'in';
    this.box.place(page);
    const { overlay } = page.props;
    this.overlay.hidden = !overlay.use;
    this.overlay.style.backgroundColor = overlay.color;
    if (!this.isPopUp) return;
    this.widget.role = 'dialog';
    this.widget.ariaLabel = page.props.title || 'Сообщение';
    this.announce();
  }

  /** The page has come. Tells whether there is anything to be seen. */
  settle(page: WidgetPageComponent): boolean {
    this.movement = undefined;
    this.box.clip();
    // Out of sight the page has no size, and can't be judged yet.
    if (this.mode === WidgetModeType.IMAGE || !this.holder.clientWidth) return true;
    this.offerWayOut(page);
    return page.canBeSeen;
  }

  /** Hides the widget until its next page is due. */
  clear(): void {
    this.box.element.hidden = true;
    this.overlay.hidden = true;
    if (!this.page) return;
    this.page = undefined;
    this.wayOut?.remove();
    this.announce();
  }

  /** The page begins to go. */
  release(): void {
    this.movement = 'out';
    this.box.unclip();
  }

  /** Lets the app come to light while the last page is still leaving. */
  uncover(): void {
    this.overlay.style.opacity = '0';
  }

  /** A second tap right after the last one does nothing. */
  ignoreSecondTap(): void {
    if (this.lastTap) ignoreSecondTap(this.lastTap);
  }

  /** The way out of a preview, whose widget may have none. */
  addCloseButton(): void {
    this.holder.append(this.makeCross('widget__close-button'));
  }

  /** A message that the customer has to read before he goes on, in the look of the button that he has tapped. */
  say(text: string, look: ButtonLookProps): void {
    const { textColor, backgroundColor } = look.states.normal;
    const button = makeElement('button', { type: 'button', class: uniq('notice__button') }, 'Понятно');
    Object.assign(button.style, fontStyle(look), { color: textColor, backgroundColor });
    const notice = makeElement(
      'div',
      { class: uniq('notice'), role: 'alertdialog', 'aria-label': text },
      makeElement('div', { class: uniq('notice__card') }, makeElement('p', {}, text), button),
    );
    this.listeners.add(button, 'click', () => this.tapOut());
    notice.style.fontFamily = button.style.fontFamily;
    this.notice = notice;
    this.holder.append(notice);
    button.focus();
  }

  /** Closes a pop-up whose link leads to a page of the app. */
  makeWayFor(link: Link | undefined): void {
    if (this.isPopUp && link?.isOwnPage) this.handlers.dismiss();
  }

  remove(): void {
    this.isInSight = false;
    if (this.isPopUp) this.announce();
    this.holder.remove();
  }

  /** Lets the page around know, as its own sheets do: in a browser, the back button closes what is open. */
  private announce(): void {
    const isThere = this.isInSight && !!this.page;
    this.modality.set(isThere && this.page!.props.overlay.use);
    const event = isThere ? 'tavikWidgetWillPresent' : 'tavikWidgetWillDismiss';
    this.holder.dispatchEvent(new CustomEvent(event, { bubbles: true }));
  }

  private makeCross(name: string): HTMLElement {
    const button = makeElement('button', {
      type: 'button',
      class: uniq(`${name} icon-02-cancel`),
      'aria-label': 'Закрыть',
    });
    this.listeners.add(button, 'click', () => this.tapOut());
    return button;
  }

  private tapOut(): void {
    this.ignoreSecondTap();
    this.goBack();
  }

  /** Leaves what lies on top: a message, an open list, or else the widget with all that was filled in. */
  private goBack(): void {
    if (this.notice) {
      this.notice.remove();
      this.notice = undefined;
      return this.widget.focus({ preventScroll: true });
    }
    const openList = this.widget.querySelector<HTMLElement>(`.${uniq('select_open')} > button`);
    if (!openList) return this.handlers.dismiss();
    openList.click();
    openList.focus();
  }

  private listen(): void {
    const observer = new ResizeObserver(() => this.onResize());
    observer.observe(this.holder);
    this.listeners.atEnd(() => observer.disconnect());
    this.shield.whenGone = () => this.handlers.dismiss();
    this.listeners.add(
      this.holder,
      'click',
      (event: MouseEvent) => {
        this.lastTap = event;
        // In a pop-up's first moment a tap was still meant for what it has covered. A key press (no `detail`) counts.
        const isEarly = this.isPopUp && event.detail && Date.now() - this.cameAt < SECOND_TAP_MS;
        if (this.movement !== 'out' && !isEarly) return;
        event.stopPropagation();
        event.preventDefault();
      },
      { capture: true },
    );
    this.listeners.add(this.overlay, 'click', () => {
      if (this.page?.props.overlay.clickable) this.tapOut();
    });
    // A click on the overlay must not take the focus from the widget, which listens for keys.
    this.listeners.add(this.overlay, 'mousedown', (event: MouseEvent) => event.preventDefault());
    if (!this.isPopUp) return;
    this.listeners.add(this.widget, 'click', ({ target }: MouseEvent) => {
      this.makeWayFor(readLink((target as Element).closest('[href]')?.getAttribute('href')));
    });
    this.listeners.add(this.holder, 'keydown', ({ key }: KeyboardEvent) => {
      if (key === 'Escape') this.goBack();
    });
    this.listeners.add(document, 'ionBackButton', ({ detail }: BackButtonEvent) => {
      if (this.isInSight && this.page) detail.register(BACK_PRIORITY, () => this.goBack());
    });
  }

  private onResize(): void {
    const { page } = this;
    const isInSight = this.holder.clientWidth > 0;
    if (isInSight !== this.isInSight) {
      this.isInSight = isInSight;
      if (this.isPopUp && page) this.announce();
      this.handlers.changeSight(isInSight);
    }
    if (!isInSight || !page) return;
    this.box.resize();
    if (!this.movement && !this.settle(page)) this.handlers.dismiss();
  }

  /** Nobody may be held by a widget whose cross was forgotten, lies under something else or is too small to be hit. */
  offerWayOut(page: WidgetPageComponent): void {
    this.wayOut?.remove();
    this.wayOut = undefined;
    if (this.mode !== WidgetModeType.BASIC || page.hasWayOut) return;
    const [box, screen] = [this.box.element, this.holder].map((element) => element.getBoundingClientRect());
    const { use, clickable } = page.props.overlay;
    const isBesideIt = screen.width - box.width > FINGER_PX || screen.height - box.height > FINGER_PX;
    if (use && clickable && isBesideIt) return;
    this.wayOut = this.makeCross('widget__way-out');
    this.wayOut.style.top = px(Math.max(box.top - screen.top, 0));
    this.wayOut.style.right = px(Math.max(screen.right - box.right, 0));
    this.holder.append(this.wayOut);
  }
}
