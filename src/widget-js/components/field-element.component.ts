import { Maskito, type MaskitoOptions, maskitoTransform } from '@maskito/core';
import { uniq } from '../constants/uniq-id';
import { InputElementName } from '../enums/input-element-name';
import type { FieldProps } from '../records/input-props';
import { borderStyle, fontStyle, px } from '../services/css-values';
import { makeElement } from '../services/make-element';
import { makeIcon } from '../services/make-icon';
import { InputElementComponent } from './input-element.component';

type Field = HTMLInputElement | HTMLTextAreaElement;

/** What phones and browsers fill in by themselves. */
const autocomplete: Partial<Record<string, string>> = {
  [InputElementName.EMAIL]: 'email',
  [InputElementName.PHONE]: 'tel',
  [InputElementName.FIRST_NAME]: 'given-name',
  [InputElementName.SECOND_NAME]: 'additional-name',
  [InputElementName.LAST_NAME]: 'family-name',
  [InputElementName.BIRTH_DATE]: 'bday',
};

/** An element with one field that text is typed into. */
export abstract class FieldElementComponent<
  Props extends FieldProps = FieldProps,
> extends InputElementComponent<Props> {
  protected abstract readonly field: Field;

  /** The text as it was typed, for the loyalty programme. Marketing gets `value`. */
  getText(): string {
    return this.field.value;
  }

  protected makeField<Tag extends 'input' | 'textarea'>(
    tag: Tag,
    attributes: Record<string, string | number | boolean | undefined>,
  ): HTMLElementTagNameMap[Tag] {
    const { name, placeholder, label, icon, required, paddingsProps: paddings } = this.props;
    const field = makeElement(tag, {
      id: this.inputId,
      class: uniq('widget-element__input'),
      'data-type': 'input',
      name,
      placeholder,
      required: required.use,
      autocomplete: autocomplete[name] ?? 'off',
      enterkeyhint: tag === 'input' ? 'done' : undefined,
      'aria-label': placeholder || label || undefined,
      ...attributes,
    });
    // The record's padding, but at the icon's side at least as wide as the icon.
    field.style.padding = (['top', 'right', 'bottom', 'left'] as const)
      .map((side) =>
        side === icon?.position ? `max(${px(paddings[side])}, 1.2rem + 1em)` : px(paddings[side]),
      )
      .join(' ');
    return field;
  }

  /** Keeps the form of what is there, typed, pasted or filled in by the phone. */
  protected mask(options: MaskitoOptions): void {
    this.field.value = maskitoTransform(this.field.value, options);
    const mask = new Maskito(this.field, options);
    this.listeners.atEnd(() => mask.destroy());
  }

  protected createElementContent(): HTMLElement {
    const icon = makeIcon(this.props.icon, 'input__icon');
    return makeElement('div', { class: uniq('input__wrapper') }, icon, this.field, this.errorLine);
  }

  protected override setElementStyles(): void {
    super.setElementStyles();
    const { border, textColor, backgroundColor, textAlign, placeholderColor } = this.props;
    const { style } = this.template;
    Object.assign(style, fontStyle(this.props), {
      border: borderStyle(border),
      color: textColor,
      backgroundColor,
      textAlign,
    });
    style.setProperty('--placeholder-color', placeholderColor);
  }

  protected override listen(): void {
    super.listen();
    this.listeners.add(this.field, 'input', () => this.report());
    this.listeners.add(this.field, 'blur', () => this.validationHighlightHandler());
    this.listeners.add(this.field, 'keydown', ({ key }: KeyboardEvent) => {
      // Takes the focus from the field, so that the phone's keyboard closes.
      if (key === 'Enter' && this.field instanceof HTMLInputElement) {
        this.page.widget.focus({ preventScroll: true });
      }
    });
  }

  protected getControls(): HTMLElement[] {
    return [this.field];
  }

  protected override validationHighlightHandler(): void {
    this.template.style.border = borderStyle(this.isValid ? this.props.border : this.props.invalidBorder);
  }
}
