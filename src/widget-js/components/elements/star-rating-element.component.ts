/*
 * Lets a customer rate something with stars, which are radio buttons under one name, so that the
 * browser keeps at most one chosen. The checked button is the only state: value, error and action
 * are all read from it. A click first reports the new value and then runs the action that the
 * record ties to that star, if there is one.
 */
import { uniq } from '../../constants/uniq-id';
import type { StarRatingProps } from '../../records/input-props';
import { borderStyle, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { InputElementComponent } from '../input-element.component';

/** Stars that are drawn at most: more would fit no screen, and each takes its time. */
const MOST_STARS = 50;

export class StarRatingElementComponent extends InputElementComponent<StarRatingProps> {
  /**
   * Stars count from 1, since 0 stands for no answer. A default of 0 therefore checks none of
   * them.
   */
  private readonly inputs = Array.from({ length: Math.min(this.props.starsCount, MOST_STARS) }, (_, index) =>
    makeElement('input', {
      type: 'radio',
      id: `${this.inputId}-${index + 1}`,
      name: this.uniqueName,
      value: index + 1,
      checked: index + 1 === this.props.defaultValue,
      'aria-label': `Оценка «${index + 1}»`,
    }),
  );
  /**
   * Uses `inputs`, so it has to be declared after them. Each button lies inside its label, so a
   * tap anywhere on the label chooses it.
   */
  private readonly row = makeElement(
    'div',
    { class: uniq('widget-element__input rating'), role: 'radiogroup', 'aria-label': 'Оценка' },
    ...this.inputs.map((input) =>
      makeElement('label', { title: `Оценка «${input.value}»`, class: uniq('rating__star') }, input),
    ),
  );

  override get leadsOn(): boolean {
    return this.props.starActions.length > 0;
  }

  protected createElementContent(): HTMLElement {
    return makeElement('div', {}, this.row, this.errorLine);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { border, backgroundColor, fontSize, activeStarColor, unActiveStarColor } = this.props;
    Object.assign(this.template.style, {
      border: borderStyle(border),
      backgroundColor,
      fontSize: px(fontSize),
    });
    // Custom properties need `setProperty`: assigned like the styles above, they would have no
    // effect.
    this.row.style.setProperty('--star', unActiveStarColor);
    this.row.style.setProperty('--star-active', activeStarColor);
  }

  protected override listen(): void {
    super.listen();
    for (const input of this.inputs) {
      // `click`, not `change`: a customer who comes back to the page may tap the same star again.
      this.listeners.add(input, 'click', () => {
        this.report();
        this.runAction();
      });
    }
  }

  protected getValue(): number {
    // A button's value is a string, and `runAction` compares stars strictly, so it has to become a
    // number here.
    return Number(this.inputs.find(({ checked }) => checked)?.value ?? 0);
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.getValue());
  }

  protected getControls(): HTMLElement[] {
    return [this.row];
  }

  private runAction(): void {
    // With actions for stars 1 and 2 only, a tap on star 5 is reported and does nothing more.
    const action = this.props.starActions.find(({ star }) => star === this.getValue());
    if (!action) return;
    const { actionType: type, widgetId: widgetHash, pageId } = action;
    this.page.dispatchEvent('buttonClick', { type, widgetHash, pageId, pages: [], closeAfter: 0, link: '' });
  }
}
