import { UNIQ_ID, uniq } from '../constants/uniq-id';
import type { HoverAction } from '../records/actions';
import type { WidgetElementProps } from '../records/element-props';
import type { WidgetDataEntry } from '../records/widget-events';
import { px, shadowStyle } from '../services/css-values';
import { ListenersService } from '../services/listeners.service';
import { makeElement } from '../services/make-element';
import type { ElementPage } from './element-page';

/** Layer of the first element. Later ones lie above it. */
export const LOWEST_LAYER = 10_000;

/** A box at a fixed place of its page. Each kind of element puts its own contents into it. */
export abstract class WidgetElementComponent<Props extends WidgetElementProps = WidgetElementProps> {
  readonly props: Props;
  readonly index: number;
  readonly template: HTMLElement;
  protected readonly page: ElementPage;
  protected readonly listeners: ListenersService;

  constructor(props: Props, index: number, page: ElementPage) {
    this.props = props;
    this.index = index;
    this.page = page;
    this.listeners = new ListenersService(page.listeners);
    this.template = makeElement('div', { id: this.getElementId(), class: uniq('widget-element') });
  }

  /** Whether a radio button or the record itself keeps the element out of sight. */
  get isHidden(): boolean {
    return this.template.style.visibility === 'hidden';
  }

  /** Whether a tap on it closes the widget, or leads to another page of it. */
  get leadsOn(): boolean {
    return false;
  }

  /** How far it comes to lie below and above its box. */
  get overhang(): number {
    return 0;
  }

  /** The id under which marketing knows what the element reports. */
  protected get inputId(): string {
    return `tavik_${this.props.id}`;
  }

  getElementId(): string {
    return `${UNIQ_ID}-${this.props.id}`;
  }

  getDataProps(): WidgetDataEntry {
    return { id: this.inputId, type: this.props.name, value: this.props.label };
  }

  setElementVisibility(visibility: 'visible' | 'hidden'): void {
    this.template.style.visibility = visibility;
  }

  createElement(): HTMLElement {
    const content = this.createElementContent();
    content.classList.add(uniq('widget-element__content'));
    this.template.append(content);
    this.setElementStyles();
    this.listen();
    return this.template;
  }

  /** Ends all that the element does, for another one that takes its place. */
  remove(): void {
    this.listeners.removeAll();
    this.template.remove();
  }

  protected abstract createElementContent(): HTMLElement;

  protected setElementStyles(): void {
    const { size, position, corners, boxShadow, hidden, visibility } = this.props;
    Object.assign(this.template.style, {
      width: px(size.width),
      height: px(size.height),
      left: px(position.left),
      top: px(position.top),
      visibility: hidden ? 'hidden' : visibility,
      borderRadius: [corners.topLeft, corners.topRight, corners.bottomRight, corners.bottomLeft]
        .map(px)
        .join(' '),
      zIndex: String(LOWEST_LAYER + this.index),
      boxShadow: shadowStyle(boxShadow),
    });
  }

  /** Wires what stands in the box. */
  protected listen(): void {
    this.listenToPointer(this.props.elementActionHover);
  }

  /** A finger that scrolls or taps also enters: only a mouse hovers, and where a tap means nothing else, it does as well. */
  protected listenToPointer(action: HoverAction, isTapEnough = false): void {
    if (!action.endpoint) return;
    const act = () => this.page.dispatchEvent('elementHover', action);
    this.listeners.add(this.template, 'pointerenter', ({ pointerType }: PointerEvent) => {
      if (pointerType === 'mouse') act();
    });
    if (isTapEnough) this.listeners.add(this.template, 'click', act);
  }
}
