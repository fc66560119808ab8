/*
 * Shows a single checkbox, reports its changes and hands its state on to the boxes that its record
 * names as subordinate. A change by hand and one passed on by another box end in the same `change`
 * listener, so a chain of boxes is worked through link by link.
 */
import { uniq } from '../../constants/uniq-id';
import type { CheckboxProps } from '../../records/input-props';
import { makeElement } from '../../services/make-element';
import { InputElementComponent } from '../input-element.component';
import { setBoxStyle } from './option-list';

/** One box to tick, which may take others of its page along. */
export class CheckboxElementComponent extends InputElementComponent<CheckboxProps> {
  /**
   * Has to stand before `box`, which takes it in: fields are set in the order in which they are
   * written. An empty label gives way to the message for a missing answer, and without either
   * there is no `aria-label`.
   */
  private readonly input = makeElement('input', {
    type: 'checkbox',
    id: this.inputId,
    class: uniq('checkbox__input'),
    'data-type': 'input',
    name: this.props.name,
    checked: this.props.checkbox.checked,
    'aria-label': this.props.label || this.props.required.message || undefined,
  });
  /**
   * The input lies inside its label, so a click on the label ticks it without a `for`.
   */
  private readonly box = makeElement(
    'label',
    { class: uniq('checkbox__label-wrapper'), 'data-type': 'label-wrapper' },
    this.input,
    makeElement('span', { class: uniq('checkbox__label'), 'data-type': 'label' }),
  );

  protected createElementContent(): HTMLElement {
    const part = makeElement('div', { class: uniq('widget-element__input checkbox') }, this.box);
    return makeElement('div', {}, part, this.errorLine);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    setBoxStyle(this.template, this.props.checkbox);
  }

  protected override listen(): void {
    super.listen();
    this.listeners.add(this.input, 'change', () => {
      this.report();
      for (const id of this.props.subordinateElementsIds) {
        const follower = this.page.findElement(id);
        // Ids that lead to no element, or to one of another kind, are passed over.
        if (follower instanceof CheckboxElementComponent) follower.follow(this.input.checked);
      }
    });
  }

  protected getValue(): boolean {
    return this.input.checked;
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.input.checked);
  }

  protected getControls(): HTMLElement[] {
    return [this.input];
  }

  /** Tells of a change only: boxes that follow one another in a circle would go on for ever. */
  private follow(isChecked: boolean): void {
    if (this.input.checked === isChecked) return;
    this.input.checked = isChecked;
    // Setting `checked` from code fires no event, so it is sent by hand; the follower then reports
    // and leads its own followers. With A and B naming each other, ticking A ticks B, B calls A,
    // and A, already ticked, ends the round.
    this.input.dispatchEvent(new Event('change'));
  }
}
