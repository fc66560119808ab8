/*
 * Draws each option as a button with a background picture and keeps the values of the chosen ones
 * in `chosen`. A click goes through `choose`, which replaces that array, redraws the marks and
 * reports the change. Pictures and options are matched by index, so both must keep the same order
 * and length.
 */
import { uniq } from '../../constants/uniq-id';
import type { ImgMultiselectProps, SelectOption } from '../../records/input-props';
import { cssUrl, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';
import { InputElementComponent } from '../input-element.component';
import { findDefault } from './multiselect-element.component';

/** A choice among pictures. */
export class ImgMultiselectElementComponent extends InputElementComponent<ImgMultiselectProps> {
  /**
   * Options that the page supplies replace the configured ones, even when they are an empty list.
   * The fields below are built from this one, so it has to come first.
   */
  private readonly options: SelectOption[] =
    this.page.getElementCustomProp(this.props.id, 'dynamicOptions') ?? this.props.select.options;
  /**
   * Without a matching default option the lookup gives undefined, which the filter removes, so the
   * choice starts empty.
   */
  private chosen = [findDefault(this.options, this.props.select.defaultOption)?.value].filter(
    (value) => value !== undefined,
  );
  private readonly pictures = this.options.map((option) => this.makePicture(option));
  private readonly content = makeElement(
    'div',
    {},
    makeElement(
      'div',
      { id: this.inputId, class: uniq('widget-element__input img-multiselect'), role: 'group' },
      ...this.pictures,
    ),
    this.errorLine,
  );

  protected createElementContent(): HTMLElement {
    this.showChosen();
    return this.content;
  }

  protected override listen(): void {
    super.listen();
    this.pictures.forEach((picture, index) =>
      this.listeners.add(picture, 'click', () => this.choose(this.options[index].value)),
    );
  }

  protected getValue(): string[] {
    // A copy, so that callers can't change the choice from outside.
    return [...this.chosen];
  }

  protected findError(): string | undefined {
    return this.findMissing(!this.chosen.length);
  }

  protected getControls(): HTMLElement[] {
    return [this.content];
  }

  private makePicture({ url, label }: SelectOption): HTMLButtonElement {
    const { imgBlockSize, imgPosition, imgSize } = this.props.select;
    const picture = makeElement(
      'button',
      { type: 'button', class: uniq('img-multiselect__option'), 'aria-label': label, 'data-type': 'option' },
      makeElement('span', { class: uniq('img-multiselect__blur') }),
      makeElement('span', { class: uniq('img-multiselect__icon icon-check') }),
    );
    // An option without a url gets no background picture, but keeps its size and its label for
    // screen readers.
    Object.assign(picture.style, {
      width: px(imgBlockSize.width),
      height: px(imgBlockSize.height),
      backgroundImage: url ? cssUrl(url) : '',
      backgroundPosition: `${imgPosition.horizontal} ${imgPosition.vertical}`,
      backgroundSize: imgSize,
    });
    return picture;
  }

  private choose(value: string): void {
    // With several allowed, a click on "a" turns [a, b] into [b], and a click on "c" turns it into
    // [a, b, c]. With one allowed, `others` is empty, so a click replaces the choice, or clears it
    // if that picture was already chosen.
    const others = this.props.select.multiOptions ? this.chosen.filter((entry) => entry !== value) : [];
    this.chosen = this.chosen.includes(value) ? others : [...others, value];
    this.showChosen();
    this.report();
  }

  private showChosen(): void {
    this.pictures.forEach((picture, index) => {
      const isChosen = this.chosen.includes(this.options[index].value);
      picture.classList.toggle(uniq('img-multiselect__option_active'), isChosen);
      // Tells assistive technology the same state that the class shows to the eye.
      picture.setAttribute('aria-pressed', String(isChosen));
    });
  }
}
