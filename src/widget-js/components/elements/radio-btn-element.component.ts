import type { RadioBtnProps } from '../../records/input-props';
import { makeElement } from '../../services/make-element';
import { InputElementComponent } from '../input-element.component';
import { makeOptionList } from './option-list';

/** One choice of several. Each may bring an element of the page to light and hide those of the others. */
export class RadioBtnElementComponent extends InputElementComponent<RadioBtnProps> {
  private readonly options = makeOptionList(
    'radio',
    // Several questions may ask for the same thing, and each has its own answer.
    { id: this.inputId, name: this.uniqueName },
    this.props.radio.availableBtns,
    { ...this.props, ...this.props.radio, boxSize: this.props.radio.size },
  );

  protected createElementContent(): HTMLElement {
    return makeElement('div', {}, this.options.element, this.errorLine);
  }

  protected override listen(): void {
    super.listen();
    this.listeners.add(this.options.element, 'change', () => {
      this.showLinked();
      this.report();
    });
  }

  protected getValue(): string {
    return this.options.inputs.find(({ checked }) => checked)?.value ?? '';
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.options.inputs.some(({ checked }) => checked));
  }

  protected getControls(): HTMLElement[] {
    return [this.options.element];
  }

  private showLinked(): void {
    const { availableBtns } = this.props.radio;
    const chosen = availableBtns[this.options.inputs.findIndex(({ checked }) => checked)]?.elementId;
    for (const { elementId } of availableBtns) {
      if (elementId)
        this.page.findElement(elementId)?.setElementVisibility(elementId === chosen ? 'visible' : 'hidden');
    }
  }
}
