import { UNIQ_ID, uniq } from '../constants/uniq-id';
import type { WidgetElementProps } from '../records/element-props';
import type { WidgetValue } from '../records/widget-events';
import { borderStyle } from '../services/css-values';
import { makeElement } from '../services/make-element';
import { WidgetElementComponent } from './widget-element.component';

let inputs = 0;

/** An element that a customer fills in. It says what is wrong as soon as he has touched it, and not before. */
export abstract class InputElementComponent<
  Props extends WidgetElementProps = WidgetElementProps,
> extends WidgetElementComponent<Props> {
  protected isTouched = false;
  protected isValid = false;
  /** The element's own ids repeat where two widgets stand in one place. */
  protected readonly uniqueName = `${UNIQ_ID}-input-${++inputs}`;
  protected readonly errorLine = makeElement('p', {
    id: `${this.uniqueName}-error`,
    class: uniq('widget-element__input-error'),
    'data-type': 'error',
    hidden: true,
  });

  override createElement(): HTMLElement {
    const template = super.createElement();
    this.validateInput();
    this.reportValue();
    return template;
  }

  /** What nobody can see holds no form back. */
  getValid(): boolean {
    return this.isValid || this.isHidden;
  }

  markInputAsTouched(): void {
    this.isTouched = true;
    this.validateInput();
  }

  /** The message to a customer whose value can't be taken as it stands; nothing when it can. */
  protected abstract findError(): string | undefined;
  /** The value as marketing gets it. */
  protected abstract getValue(): WidgetValue;
  /** What a screen reader names, and what it calls wrong. */
  protected abstract getControls(): HTMLElement[];

  protected getMeta(): object | undefined {
    return undefined;
  }

  protected validateInput(): void {
    const error = this.findError();
    this.isValid = error === undefined;
    this.errorLine.textContent = error ?? '';
    this.errorLine.hidden = this.isValid || !this.isTouched;
    if (!this.isTouched) return;
    this.validationHighlightHandler();
    for (const control of this.getControls()) {
      control.setAttribute('aria-invalid', String(!this.isValid));
      control.setAttribute('aria-describedby', this.errorLine.id);
    }
  }

  /** Gives the border of a wrong value to whatever of the element has one. */
  protected validationHighlightHandler(): void {
    const border = this.isValid ? '' : borderStyle(this.props.invalidBorder);
    this.template.style.setProperty('--invalid-border', border);
  }

  /** The customer has changed the value. */
  protected report(): void {
    this.markInputAsTouched();
    this.reportValue();
  }

  private reportValue(): void {
    const meta = this.getMeta();
    const entry = { ...this.getDataProps(), value: this.getValue(), ...(meta && { meta }) };
    this.page.dispatchEvent('dataChange', entry);
  }

  /** What to say where something has to be filled in and isn't. */
  protected findMissing(isEmpty: boolean): string | undefined {
    const { use, message } = this.props.required;
    return use && isEmpty ? message : undefined;
  }
}
