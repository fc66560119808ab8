import { uniq } from '../constants/uniq-id';
import { WidgetModeType } from '../enums/widget-mode-type';
import type { ButtonLookProps } from '../records/action-props';
import type { Size } from '../records/element-props';
import type { Margins } from '../records/widget-record';
import { fontStyle, px } from '../services/css-values';
import type { ListenersService } from '../services/listeners.service';
import { makeElement } from '../services/make-element';
import { type Link, readLink } from '../services/read-link';
import { SECOND_TAP_MS, ignoreSecondTap } from '../services/second-tap';
import { type Place, calcAnimationDistance, placeEmbed, placePopup } from './place-page';
import type { WidgetPageComponent } from './widget-page.component';

/** Room between a field and the keyboard, or the upper edge. */
const FIELD_GAP = 16;
/** By then a keyboard that nobody needs any more has gone. */
const KEYBOARD_MS = 500;
/** Notices of the app itself answer the phone's back button at 100. */
const BACK_PRIORITY = 200;

interface BackButtonEvent extends Event {
  detail: { register(priority: number, work: () => void): void };
}

/** Where a widget stands: a layer over the app, or a place in its page. It goes as a whole, whatever has happened. */
export class WidgetFrame {
  /** The widget's root. */
  readonly widget: HTMLElement;
  /** What is on its way out takes no taps. */
  isLeaving = false;
  private readonly holder: HTMLElement;
  private readonly overlay = makeElement('div', { class: uniq('widget-overlay'), hidden: true });
  private readonly mode: WidgetModeType;
  private readonly margins: Margins;
  private readonly listeners: ListenersService;
  private readonly dismiss: () => void;
  private page: WidgetPageComponent | undefined;
  /** The room that the page was last laid out for. */
  private screen: Size = { width: 0, height: 0 };
  private focusLeftAt = 0;
  private readonly cameAt = Date.now();
  private lastTap: MouseEvent | undefined;
  private notice: HTMLElement | undefined;
  /** What can't be reached while the widget asks for an answer. */
  private blocked: HTMLElement[] = [];
  private focusBefore: Element | null = null;

  constructor(
    container: Node,
    { hash, mode, margins }: { hash: string; mode: WidgetModeType; margins: Margins },
    listeners: ListenersService,
    dismiss: () => void,
  ) {
    this.mode = mode;
    this.margins = margins;
    this.listeners = listeners;
    this.dismiss = dismiss;
    this.widget = makeElement('div', { class: uniq('widget'), id: uniq(`widget-${hash}`), tabindex: -1 });
    this.holder = makeElement(
      'div',
      { class: uniq(this.isEmbedded ? 'widget-static' : 'widget-holder') },
      this.overlay,
      this.widget,
    );
    if (mode === WidgetModeType.IMAGE) {
      this.holder.classList.add(uniq('widget-holder_behind'));
      this.holder.inert = true;
    }
    container.appendChild(this.holder);
    this.listen();
  }

  private get isEmbedded(): boolean {
    return this.mode === WidgetModeType.STATIC;
  }

  /** Whether it lies over the app, instead of in its page or behind it. */
  private get isPopUp(): boolean {
    return !this.isEmbedded && this.mode !== WidgetModeType.IMAGE;
  }

  /** Puts a page into its place, and says how far it has to travel to get there. */
  place(page: WidgetPageComponent): void {
    this.page = page;
    this.layOut(page);
    const { overlay } = page.props;
    this.overlay.hidden = !overlay.use;
    this.overlay.style.backgroundColor = overlay.color;
    if (!this.isPopUp) return;
    this.widget.role = 'dialog';
    this.widget.ariaLabel = page.props.title || 'Сообщение';
    this.setModal(overlay.use);
  }

  /** Lets the app come to light while the last page is still leaving. */
  uncover(): void {
    this.overlay.style.opacity = '0';
  }

  /** Whatever the last tap has set going, its double does nothing. */
  ignoreSecondTap(): void {
    if (this.lastTap) ignoreSecondTap(this.lastTap);
  }

  /** The way out of a preview, whose widget may have none. */
  addCloseButton(): void {
    const button = makeElement('button', {
      type: 'button',
      class: uniq('widget__close-button icon-02-cancel'),
      'aria-label': 'Закрыть',
    });
    this.listeners.add(button, 'click', () => this.tapOut());
    this.holder.append(button);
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

  /** A pop-up would go on covering the page of the app that it has just led to. */
  makeWayFor(link: Link | undefined): void {
    if (this.isPopUp && link?.isOwnPage) this.dismiss();
  }

  remove(): void {
    if (this.isPopUp) this.setModal(false);
    this.holder.remove();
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
    if (!openList) return this.dismiss();
    openList.click();
    openList.focus();
  }

  private listen(): void {
    const observer = new ResizeObserver(() => this.onResize());
    observer.observe(this.holder);
    this.listeners.atEnd(() => observer.disconnect());
    this.listeners.add(
      this.holder,
      'click',
      (event: MouseEvent) => {
        this.lastTap = event;
        // In a pop-up's first moment a tap was still meant for what it has covered. Whoever presses a key means it.
        const isEarly = this.isPopUp && event.detail && Date.now() - this.cameAt < SECOND_TAP_MS;
        if (!this.isLeaving && !isEarly) return;
        event.stopPropagation();
        event.preventDefault();
      },
      { capture: true },
    );
    this.listeners.add(this.overlay, 'click', () => {
      if (this.page?.props.overlay.clickable) this.tapOut();
    });
    // The focus stays where the keys are heard.
    this.listeners.add(this.overlay, 'mousedown', (event: MouseEvent) => event.preventDefault());
    this.listeners.add(this.widget, 'focusin', () => this.keepFieldInView());
    this.listeners.add(this.widget, 'focusout', () => {
      this.focusLeftAt = Date.now();
      // The next field may have it already.
      setTimeout(() => {
        if (this.page && !this.findFocusedField()) this.layOut(this.page);
      }, KEYBOARD_MS);
    });
    if (!this.isPopUp) return;
    this.listeners.add(this.widget, 'click', ({ target }: MouseEvent) => {
      this.makeWayFor(readLink((target as Element).closest('[href]')?.getAttribute('href')));
    });
    this.listeners.add(this.holder, 'keydown', ({ key }: KeyboardEvent) => {
      if (key === 'Escape') this.goBack();
    });
    this.listeners.add(document, 'ionBackButton', ({ detail }: BackButtonEvent) => {
      // Under a sheet of the app nobody sees the widget.
      const isSeen = getComputedStyle(this.widget).display !== 'none';
      if (isSeen) detail.register(BACK_PRIORITY, () => this.goBack());
    });
  }

  private onResize(): void {
    // The page around has thrown away the place that it had kept for the widget.
    if (!this.holder.isConnected) return this.dismiss();
    if (!this.page) return;
    // A keyboard has taken its share of the screen: the form must not shrink under the finger.
    if (this.findFocusedField() && !this.isEmbedded) this.keepFieldInView();
    else this.layOut(this.page);
  }

  private layOut(page: WidgetPageComponent): void {
    const { clientWidth: width, clientHeight: height } = this.holder;
    // Nothing to be seen yet: it is measured as soon as there is.
    if (!width) return;
    // A keyboard on its way out gives back its share: nothing has to shrink for a moment.
    const isKeyboardLeaving = Date.now() - this.focusLeftAt < KEYBOARD_MS && width === this.screen.width;
    if (!isKeyboardLeaving) this.screen = { width, height };
    const { screen } = this;
    if (this.isEmbedded) {
      const place = placeEmbed(page.size, page.props.margins, width);
      this.holder.style.height = px(place.height);
      this.apply(page, place, { width, height: place.height });
    } else {
      this.apply(page, placePopup(page.size, page.props, this.margins, screen), screen);
    }
  }

  private apply(page: WidgetPageComponent, { scale, style }: Place, screen: Size): void {
    Object.assign(this.widget.style, style, {
      width: px(page.size.width),
      height: px(page.size.height),
      translate: 'none',
    });
    // Small signs keep a place for the finger whatever size they are drawn in.
    this.widget.style.setProperty('--scale', String(scale));
    page.animationDistance = calcAnimationDistance(page.size, page.props, screen, scale);
  }

  /** The field that a keyboard is there for. */
  private findFocusedField(): Element | null {
    return this.widget.querySelector('input:read-write:not([type=date]):focus, textarea:focus');
  }

  private keepFieldInView(): void {
    const field = this.isEmbedded ? null : this.findFocusedField();
    if (!field) return;
    this.widget.style.translate = 'none';
    const { top, bottom } = field.getBoundingClientRect();
    const screen = this.holder.getBoundingClientRect();
    const shift =
      top < screen.top ? screen.top + FIELD_GAP - top : Math.min(screen.bottom - FIELD_GAP - bottom, 0);
    this.widget.style.translate = `0 ${px(shift)}`;
  }

  /** While it covers the app, a widget is all that keys and screen readers find. */
  private setModal(isModal: boolean): void {
    document.body.classList.toggle(uniq('widget-no-scroll'), isModal);
    for (const element of this.blocked) element.inert = false;
    this.blocked = [];
    if (!isModal) {
      this.widget.removeAttribute('aria-modal');
      if (this.focusBefore instanceof HTMLElement) this.focusBefore.focus({ preventScroll: true });
      this.focusBefore = null;
      return;
    }
    const root = this.holder.getRootNode();
    const own = root instanceof ShadowRoot ? root.host : this.holder;
    // Another widget may have had it.
    this.focusBefore ??= (root instanceof ShadowRoot && root.activeElement) || document.activeElement;
    this.widget.ariaModal = 'true';
    this.blocked = [...document.body.children].filter(
      (element): element is HTMLElement =>
        element instanceof HTMLElement && element !== own && !element.inert,
    );
    for (const element of this.blocked) element.inert = true;
    this.widget.focus({ preventScroll: true });
  }
}
