import { uniq } from '../constants/uniq-id';
import type { Size } from '../records/element-props';
import type { Margins } from '../records/widget-record';
import { px } from '../services/css-values';
import type { ListenersService } from '../services/listeners.service';
import { makeElement } from '../services/make-element';
import { type Place, calcAnimationDistance, placeEmbed, placePopup } from './place-page';
import type { WidgetPageComponent } from './widget-page.component';

/** Room between a field and the keyboard, or the upper edge. */
const FIELD_GAP = 16;
/** How long a keyboard takes to close after its field has lost the focus. */
const KEYBOARD_MS = 500;
/** Room around a pop-up for soft shadows, and for what is wrong with a field. */
const POP_UP_EDGE: Margins = { top: 32, right: 32, bottom: 32, left: 32 };

interface BoxOptions {
  /** What the widget stands in: a layer over the app, or a place in its page. */
  holder: HTMLElement;
  widget: HTMLElement;
  isEmbedded: boolean;
  /** What has to fit on the screen around the largest page. */
  margins: Margins;
  listeners: ListenersService;
}

/** Draws the page of a widget as large as there is room, and nothing of it anywhere else. */
export class WidgetBox {
  readonly element: HTMLElement;
  private readonly options: BoxOptions;
  private page: WidgetPageComponent | undefined;
  /** The room that the page was last laid out for. */
  private screen: Size = { width: 0, height: 0 };
  private focusLeftAt = 0;

  constructor(content: HTMLElement, options: BoxOptions) {
    this.options = options;
    this.element = makeElement('div', { class: uniq('widget-box'), hidden: true }, content);
    const { listeners, widget } = options;
    listeners.add(widget, 'focusin', () => this.keepFieldInView());
    listeners.add(widget, 'focusout', () => {
      this.focusLeftAt = Date.now();
      // Not if the next field has the focus by then.
      setTimeout(() => {
        if (!this.findFocusedField()) this.layOut();
      }, KEYBOARD_MS);
    });
  }

  place(page: WidgetPageComponent): void {
    this.page = page;
    this.element.hidden = false;
    this.layOut();
  }

  /** To be called when the room for the widget has changed. */
  resize(): void {
    // With a focused field, only the keyboard has taken the room: the form must not shrink.
    if (this.findFocusedField()) this.keepFieldInView();
    else this.layOut();
  }

  /** Nothing covers the app beyond the widget's own edge, but for lists and explanations that a tap has opened. */
  clip(): void {
    const { isEmbedded } = this.options;
    const edge = isEmbedded ? this.page!.props.margins : POP_UP_EDGE;
    const reach = this.page!.findReach(!isEmbedded);
    const sides = (['top', 'right', 'bottom', 'left'] as const).map((side) =>
      Math.max(edge[side], reach[side]),
    );
    this.element.style.clipPath = `inset(${sides.map((side) => px(-side)).join(' ')})`;
  }

  /** While they move, pop-ups may lie beyond their own edge, and the screen's. */
  unclip(): void {
    if (!this.options.isEmbedded) this.element.style.clipPath = '';
  }

  private layOut(): void {
    const { page } = this;
    const { holder, isEmbedded, margins } = this.options;
    const { clientWidth: width, clientHeight: height } = holder;
    // An element out of sight has no size. It is laid out as soon as it shows.
    if (!width || !page) return;
    // While the keyboard closes, the last height counts: the page would shrink for a moment.
    const isKeyboardLeaving = Date.now() - this.focusLeftAt < KEYBOARD_MS && width === this.screen.width;
    if (!isKeyboardLeaving) this.screen = { width, height };
    if (isEmbedded) {
      const place = placeEmbed(page.size, page.props.margins, width);
      holder.style.height = px(place.height);
      this.apply(page, place, { width, height: place.height });
      this.clip();
    } else {
      this.apply(page, placePopup(page.size, page.props, margins, this.screen), this.screen);
    }
  }

  private apply(page: WidgetPageComponent, { scale, style }: Place, screen: Size): void {
    Object.assign(this.element.style, style, { width: px(page.size.width), height: px(page.size.height) });
    this.shift(0);
    // Small signs keep a place for the finger whatever size they are drawn in.
    this.element.style.setProperty('--scale', String(scale));
    page.animationDistance = calcAnimationDistance(page.size, page.props, screen, scale);
  }

  /** The field that a keyboard is there for. Embedded ones are moved by the page around. */
  private findFocusedField(): Element | null {
    const { isEmbedded, widget } = this.options;
    return isEmbedded
      ? null
      : widget.querySelector('input:read-write:not([type=date]):focus, textarea:focus');
  }

  private keepFieldInView(): void {
    const field = this.findFocusedField();
    if (!field) return;
    this.shift(0);
    const { top, bottom } = field.getBoundingClientRect();
    const screen = this.options.holder.getBoundingClientRect();
    this.shift(
      top < screen.top ? screen.top + FIELD_GAP - top : Math.min(screen.bottom - FIELD_GAP - bottom, 0),
    );
  }

  /** With all that belongs to it. */
  private shift(distance: number): void {
    this.options.holder.style.setProperty('--shift', px(distance));
  }
}
