/*
 * Builds a dropdown from a button and a list of option buttons, with the chosen values in `chosen`
 * and the open state in a class on the content. Clicks and keys lead to `choose` or `setOpen`;
 * `choose` updates the values, redraws them and reports the change. Opening measures the list on
 * the screen to decide whether it should drop down or up. Items and options share their indexes,
 * so neither may be reordered alone.
 */
import { uniq } from '../../constants/uniq-id';
import type { MultiselectProps, SelectOption } from '../../records/input-props';
import { borderStyle, fontStyle } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { InputElementComponent } from '../input-element.component';
import { LOWEST_LAYER } from '../widget-element.component';

/** At this distance from its corner, the list is there in spite of the rounding. */
const CORNER = 8;
/**
 * Larger than the 99999 that a logo element sets as its z-index.
 */
const OPEN_LAYER = 200_000;
/** Height of the open list, with its shadow. */
const LIST_HEIGHT = 220;

/** A list that drops down, to choose one or several of its options. */
export class MultiselectElementComponent extends InputElementComponent<MultiselectProps> {
  /**
   * Must stay above `chosen` and `items`, whose initial values are worked out from it.
   */
  private readonly options: SelectOption[] =
    this.page.getElementCustomProp(this.props.id, 'dynamicOptions') ?? this.props.select.options;
  /** In the order in which they were chosen. */
  private chosen = this.startValues();

  private readonly value = makeElement('span', { class: uniq('select__value') });
  private readonly arrow = makeElement('span', { class: uniq('select__arrow'), 'aria-hidden': 'true' });
  private readonly control = makeElement(
    'button',
    {
      type: 'button',
      id: this.inputId,
      class: uniq('widget-element__input select__input'),
      name: this.props.name,
      'aria-haspopup': 'listbox',
      'aria-expanded': 'false',
      'aria-label': this.props.label || undefined,
    },
    this.value,
    this.arrow,
  );
  private readonly items = this.options.map(({ label, value }) =>
    makeElement(
      'button',
      {
        type: 'button',
        class: uniq('select__option'),
        role: 'option',
        tabindex: '-1',
        'data-type': 'option',
        'data-value': value,
      },
      label,
    ),
  );
  private readonly list = makeElement(
    'div',
    {
      class: uniq('select__dropdown'),
      role: 'listbox',
      'aria-multiselectable': String(this.props.select.multiOptions),
    },
    ...this.items,
  );
  private readonly content = makeElement(
    'div',
    { class: uniq('select') },
    this.control,
    this.list,
    this.errorLine,
  );

  /**
   * The same figure whether the list is open or closed, so it can be asked for before anything has
   * been measured.
   */
  override get overhang(): number {
    return LIST_HEIGHT;
  }

  protected createElementContent(): HTMLElement {
    this.showChosen();
    // Sets the arrow, aria-expanded and the layer to their closed state, which the markup above
    // gives only in part.
    this.setOpen(false);
    return this.content;
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { border, textColor, backgroundColor } = this.props;
    Object.assign(this.control.style, { border: borderStyle(border), color: textColor, backgroundColor });
    Object.assign(this.template.style, fontStyle(this.props));
  }

  protected override listen(): void {
    super.listen();
    this.listeners.add(this.control, 'click', () => this.toggleDropdown());
    this.items.forEach((item, index) =>
      this.listeners.add(item, 'click', () => this.choose(this.options[index].value)),
    );
    this.listeners.add(this.content, 'keydown', (event: KeyboardEvent) => this.onKey(event));
    this.listeners.add(document, 'click', (event: MouseEvent) => {
      // Seen from the document, the target of a click within a shadow tree is only its host, so
      // the whole path is searched. It also holds the document and the window, which are no
      // elements and have no classList.
      const isInList = event
        .composedPath()
        .some((target) => target instanceof Element && target.classList.contains(uniq('select')));
      if (!isInList) this.setOpen(false);
    });
  }

  protected getValue(): string[] {
    return [...this.chosen];
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.chosen.length);
  }

  protected getControls(): HTMLElement[] {
    return [this.control];
  }

  private startValues(): string[] {
    const { defaultValue, select } = this.props;
    // Default values that no option has are dropped, so `chosen` starts with existing options
    // only.
    const known = defaultValue.filter((value) => this.options.some((option) => option.value === value));
    // If one option is allowed, the last default wins: [a, b] starts as [b].
    if (known.length) return select.multiOptions ? known : known.slice(-1);
    const first = findDefault(this.options, select.defaultOption);
    return first ? [first.value] : [];
  }

  private choose(value: string): void {
    // A single choice can be replaced but not taken back: a click on the chosen option keeps it
    // and closes the list. Focus returns to the button, as it was on an option of the list that is
    // now closed. With several allowed, a click toggles the option and the list stays open.
    if (!this.props.select.multiOptions) {
      this.chosen = [value];
      this.setOpen(false);
      this.control.focus();
    } else if (this.chosen.includes(value)) {
      this.chosen = this.chosen.filter((entry) => entry !== value);
    } else {
      this.chosen = [...this.chosen, value];
    }
    this.showChosen();
    this.report();
  }

  private showChosen(): void {
    const isChosen = ({ value }: SelectOption) => this.chosen.includes(value);
    // The labels follow the order of the options, not that of the clicks: if C was chosen before
    // A, the text is still "A, C".
    this.value.textContent = this.options
      .filter(isChosen)
      .map(({ label }) => label)
      .join(', ');
    this.items.forEach((item, index) => {
      const isSelected = isChosen(this.options[index]);
      item.classList.toggle(uniq('select__option_selected'), isSelected);
      item.setAttribute('aria-selected', String(isSelected));
    });
  }

  private toggleDropdown(): void {
    if (this.isOpen) this.setOpen(false);
    else this.openDropdown();
    this.markInputAsTouched();
  }

  private get isOpen(): boolean {
    return this.content.classList.contains(uniq('select_open'));
  }

  private openDropdown(): void {
    // The list has to be open and pointing down before it is measured; a class left from the last
    // opening would falsify the result.
    this.content.classList.remove(uniq('select_up'));
    this.setOpen(true);
    const { top, bottom } = this.control.getBoundingClientRect();
    // It opens upwards only if its end is hidden and there is more room above. In a window 800
    // high, a button from 500 to 540 has 500 above and 260 below, so a cut-off list goes up; one
    // from 200 to 240 stays down.
    const isUp = !this.isWhole() && top > window.innerHeight - bottom;
    this.content.classList.toggle(uniq('select_up'), isUp);
    // Focus goes to the first selected option, or else to the first of all, so that the arrow keys
    // have a place to start from. An empty list has neither.
    (this.items.find(({ ariaSelected }) => ariaSelected === 'true') ?? this.items[0])?.focus();
  }

  /** Whether the list's end shows: the window's edge may cut it off, or a menu of the page cover it. */
  private isWhole(): boolean {
    const { left, bottom } = this.list.getBoundingClientRect();
    // The document's own elementFromPoint stops at a shadow host, so the root that holds the list
    // is asked. A point outside the window gives null, which `contains` answers with false.
    const root = this.content.getRootNode() as Document | ShadowRoot;
    return this.list.contains(root.elementFromPoint(left + CORNER, bottom - CORNER));
  }

  private setOpen(isOpen: boolean): void {
    this.content.classList.toggle(uniq('select_open'), isOpen);
    this.arrow.classList.toggle(uniq('icon-2-up-open'), isOpen);
    this.arrow.classList.toggle(uniq('icon-2-down-open'), !isOpen);
    this.control.setAttribute('aria-expanded', String(isOpen));
    // Above whatever the list falls over.
    this.template.style.zIndex = String((isOpen ? OPEN_LAYER : LOWEST_LAYER) + this.index);
  }

  private onKey(event: KeyboardEvent): void {
    if (!this.isOpen) return;
    // This is -1 while the button has the focus, so ArrowDown then leads to item 0.
    const place = this.items.findIndex((item) => item.matches(':focus'));
    const next = { ArrowDown: place + 1, ArrowUp: place - 1, Home: 0, End: this.items.length - 1 }[event.key];
    // Item 0 is a valid target, so a plain truth test would break Home. Going past either end
    // finds no item, and the focus stays where it is.
    if (next !== undefined) {
      event.preventDefault();
      this.items[next]?.focus();
    } else if (event.key === 'Escape') {
      // Closes the list only, not the widget around it.
      event.stopPropagation();
      this.setOpen(false);
      this.control.focus();
    } else if (event.key === 'Tab') {
      // The default isn't prevented, so the browser still moves the focus on.
      this.setOpen(false);
    }
  }
}

/** The option that is chosen from the start: an empty id stands for the first one. */
export function findDefault(options: SelectOption[], id: string | undefined): SelectOption | undefined {
  // An unknown id gives undefined, as does an empty list, so callers must cope with no default at
  // all.
  return id === '' ? options[0] : options.find((option) => option.id === id);
}
