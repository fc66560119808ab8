import { NO_SIZE_ELEMENTS } from '../constants/element-lists';
import { uniq } from '../constants/uniq-id';
import { WidgetElementType } from '../enums/widget-element-type';
import type { WidgetModeType } from '../enums/widget-mode-type';
import { animation } from '../reading/common-readers';
import { readElement } from '../reading/element-readers';
import type { Size } from '../records/element-props';
import type { ElementProps, Margins, CustomProps, WidgetPageProps } from '../records/widget-record';
import type { WidgetDataEntry, WidgetEvents } from '../records/widget-events';
import { animate } from '../services/animate';
import { type AnimationDistance, isAnimation } from '../services/animations-list';
import { px } from '../services/css-values';
import { fillPlaceholders } from '../services/fill-placeholders';
import { ListenersService, raise } from '../services/listeners.service';
import { makeElement } from '../services/make-element';
import { canBeSeen, canBeTapped } from '../services/sight';
import type { ElementPage } from './element-page';
import { makeElementComponent } from './elements/element-kinds';
import { needUpdateValue } from './need-update-value';
import { wireTooltips } from './tooltips';
import type { WidgetElementComponent } from './widget-element.component';

const ONE_BY_ONE = 'widgetElements';
/** For elements without an animation. */
const noAnimation = animation({});

export interface WidgetPageOptions {
  props: WidgetPageProps;
  elementsProps: ElementProps[];
  elementsCustomProps: CustomProps[];
  widget: HTMLElement;
  widgetMode: WidgetModeType;
  listeners: ListenersService;
}

/** One page of a widget: its elements, and what they tell the widget. */
export class WidgetPageComponent implements ElementPage {
  readonly id: string;
  readonly props: WidgetPageProps;
  readonly mode: WidgetModeType;
  readonly widget: HTMLElement;
  readonly listeners: ListenersService;
  readonly wrapper = makeElement('div', { class: uniq('widget__wrapper') });
  readonly size: Size;
  /** Where the page begins, as its elements count. */
  private readonly origin: { left: number; top: number };
  /** In the order in which they are drawn. */
  elements: WidgetElementComponent[] = [];
  isShowed = false;
  animationDistance: AnimationDistance | undefined;

  private readonly content = makeElement('div', { class: uniq('widget__content') });
  private readonly customProps: CustomProps[];
  private readonly tooltipListeners: ListenersService;
  /** What elements have taken over from those of other pages. */
  private readonly repeatedValues = new Map<string, string>();
  /** What the elements begin with, until the widget wants to know. */
  private startValues: WidgetDataEntry[] | undefined = [];

  constructor(options: WidgetPageOptions) {
    const { elementsProps } = options;
    this.id = options.props.id;
    this.props = options.props;
    this.mode = options.widgetMode;
    this.widget = options.widget;
    this.listeners = new ListenersService(options.listeners);
    this.tooltipListeners = new ListenersService(this.listeners);
    this.customProps = options.elementsCustomProps;

    const { left, top, width, height } = findBounds(elementsProps);
    this.size = { width, height };
    this.origin = { left, top };
    Object.assign(this.wrapper.style, { width: px(width), height: px(height) });
    Object.assign(this.content.style, { left: px(-left), top: px(-top) });
    this.wrapper.append(this.content);
    for (const [index, props] of elementsProps.entries()) {
      const element = this.initPageElement(props, index);
      if (!element) continue;
      this.elements.push(element);
      this.content.append(element.template);
    }
    wireTooltips(this.elements, this.tooltipListeners);
  }

  /** What comes and goes element by element. */
  private get moving(): WidgetElementComponent[] {
    return this.elements.filter(
      ({ props }) => !props.tooltip?.useAsTooltip && !NO_SIZE_ELEMENTS.includes(props.elementType),
    );
  }

  /** How long it is before the page, or the first of its elements, begins to come. */
  get delay(): number {
    const { animationMode, animation } = this.props;
    const all =
      animationMode === ONE_BY_ONE
        ? this.moving.filter(({ isHidden }) => !isHidden).map(({ props }) => props.animation)
        : [animation];
    const delays = all
      .filter(({ appearance }) => appearance)
      .map(({ appearance, appearanceDelay }) => (isAnimation(appearance) ? appearanceDelay : 0));
    return delays.length ? Math.min(...delays) : 0;
  }

  get canBeSeen(): boolean {
    return this.elements.some(({ template }) => canBeSeen(template));
  }

  /** Whether somebody who wants nothing of the page can leave it. */
  get hasWayOut(): boolean {
    return this.elements.some(({ leadsOn, template }) => leadsOn && canBeTapped(template));
  }

  /**
   * How far the page comes to lie outside its size: with lists that drop down, with explanations beside what they
   * explain, and, if `isFree`, with what takes no part in its size.
   */
  findReach(isFree: boolean): Margins {
    const reach = { top: 0, right: 0, bottom: 0, left: 0 };
    for (const { props, template, overhang } of this.elements) {
      if (!isFree && NO_SIZE_ELEMENTS.includes(props.elementType)) continue;
      const left = Number.parseFloat(template.style.left) - this.origin.left;
      const top = Number.parseFloat(template.style.top) - this.origin.top;
      reach.top = Math.max(reach.top, overhang - top);
      reach.left = Math.max(reach.left, -left);
      reach.right = Math.max(reach.right, left + props.size.width - this.size.width);
      reach.bottom = Math.max(reach.bottom, top + props.size.height + overhang - this.size.height);
    }
    return reach;
  }

  findElement(id: string): WidgetElementComponent | undefined {
    return this.elements.find(({ props }) => props.id === id);
  }

  getElementCustomProp<Key extends keyof CustomProps>(id: string, key: Key): CustomProps[Key] | undefined {
    return this.customProps.find((entry) => entry.id === id)?.[key];
  }

  dispatchEvent<Type extends keyof WidgetEvents>(type: Type, detail: WidgetEvents[Type]): void {
    if (this.startValues) this.startValues.push(detail as WidgetDataEntry);
    else raise(this.wrapper, type, detail);
  }

  /** Tells the widget what the elements begin with. From now on it hears of everything at once. */
  reportStartValues(): void {
    const values = this.startValues;
    this.startValues = undefined;
    values?.forEach((entry) => raise(this.wrapper, 'dataChange', entry));
  }

  /** Lets the page, which is due now, come or go: as a whole or element by element. */
  async toggle(visible: boolean, isAnimated: boolean): Promise<void> {
    const mode = visible ? 'show' : 'close';
    const { animationMode, animation } = this.props;
    const { delay } = this;
    const move = (element: HTMLElement, settings: typeof animation) => {
      const due = { ...settings, appearanceDelay: settings.appearanceDelay - delay };
      return animate(element, isAnimated ? due : noAnimation, mode, this.animationDistance);
    };
    if (animationMode !== ONE_BY_ONE) return move(this.wrapper, animation);
    if (visible) this.wrapper.style.display = 'block';
    await Promise.all(this.moving.map(({ template, props }) => move(template, props.animation)));
    if (!visible) this.wrapper.style.display = 'none';
  }

  /** Before the page is shown: what was given on other pages goes where this one repeats it. */
  updateElementsValuesFromSources(data: WidgetDataEntry[]): void {
    const entryOf = (id: string) => data.find((entry) => entry.id === `tavik_${id}`);
    this.elements = this.elements.map((element) => {
      const props = element.props as ElementProps;
      if (props.elementType === WidgetElementType.ARBITRARY_TEXT) {
        // An invisible break after each comma: lists come without blanks, and could not take several lines.
        const write = (value: string) => value.replaceAll(',', ',\u200b');
        return this.updatePageElement(element, fillPlaceholders(props.textContent, data, write));
      }
      const source = entryOf(props.sourceElementId);
      const own = entryOf(props.id);
      if (!source || !own) return element;
      const isRepeated = this.repeatedValues.get(props.id) === String(own.value);
      if (!needUpdateValue(source, own, props.elementType, isRepeated)) return element;
      this.repeatedValues.set(props.id, String(source.value));
      const isPhone = props.elementType === WidgetElementType.PHONE_INPUT;
      return this.updatePageElement(element, (isPhone && source.meta) || source.value);
    });
    this.tooltipListeners.removeAll();
    wireTooltips(this.elements, this.tooltipListeners);
  }

  /** Makes an element anew with another value, in the place of the one before. */
  private updatePageElement(element: WidgetElementComponent, defaultValue: unknown): WidgetElementComponent {
    // Read anew, so that the value fits this kind of element.
    const props = readElement({ ...element.props, defaultValue });
    const next = props && this.initPageElement(props, element.index);
    if (!next) return element;
    // Keeps whether a choice on the page has hidden the element or shown it.
    next.setElementVisibility(element.isHidden ? 'hidden' : 'visible');
    element.template.before(next.template);
    element.remove();
    return next;
  }

  private initPageElement(props: ElementProps, index: number): WidgetElementComponent | undefined {
    try {
      const element = makeElementComponent(props, index, this);
      element?.createElement();
      return element;
    } catch (error) {
      // The rest of the widget is worth showing all the same.
      console.error(`Widget element ${props.id} (${props.elementType}):`, error);
      return undefined;
    }
  }
}

/** The box around all elements that can be seen. Markup takes part in it only where there is nothing else. */
function findBounds(elementsProps: ElementProps[]) {
  const sized = elementsProps.filter(({ elementType }) => !NO_SIZE_ELEMENTS.includes(elementType));
  const boxes = (sized.length ? sized : elementsProps).map(({ position, size }) => ({
    left: position.left,
    top: position.top,
    right: position.left + size.width,
    bottom: position.top + size.height,
  }));
  if (!boxes.length) return { left: 0, top: 0, width: 0, height: 0 };
  const left = Math.min(...boxes.map((box) => box.left));
  const top = Math.min(...boxes.map((box) => box.top));
  return {
    left,
    top,
    width: Math.max(...boxes.map((box) => box.right)) - left,
    height: Math.max(...boxes.map((box) => box.bottom)) - top,
  };
}
