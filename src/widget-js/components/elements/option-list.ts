/*
 * Builds a group of checkboxes or radio buttons and hands back both the group element and its
 * inputs, so that the caller can read and watch them. Font, direction and gap are set on the
 * group, while the look of the boxes goes through setBoxStyle, which also works for a box on its
 * own.
 */
import { uniq } from '../../constants/uniq-id';
import type { TextStyle } from '../../records/element-props';
import { fontStyle, px } from '../../services/css-values';
import { makeElement } from '../../services/make-element';

interface OptionListLook extends TextStyle {
  flexDirection: string;
  spaceBetweenBtn: number;
  textColor: string;
  color: string;
  backgroundColor: string;
  checkedColor: string;
  boxSize: number;
}

export interface OptionList {
  /**
   * Contains the inputs below, which come in the order of the options.
   */
  element: HTMLElement;
  inputs: HTMLInputElement[];
}

/** Boxes or circles with their texts, which choose as well as the boxes do. */
export function makeOptionList(
  kind: 'checkbox-group' | 'radio',
  { id, name }: { id: string; name: string },
  options: { label: string; value: string }[],
  look: OptionListLook,
): OptionList {
  const type = kind === 'radio' ? 'radio' : 'checkbox';
  // Marketing's own styles know each part by these marks.
  const part = (mark: string) => ({ class: uniq(`${kind}__${mark}`), 'data-type': mark });
  // The shared name is what makes radio buttons exclude each other. The index keeps ids apart: "x"
  // gives "x-0", "x-1" and so on.
  const inputs = options.map(({ value }, index) =>
    makeElement('input', { ...part('input'), type, id: `${id}-${index}`, name, value }),
  );
  // Each label wraps its input, so a click on the text reaches the box without a `for` attribute.
  const element = makeElement(
    'div',
    { class: uniq(`widget-element__input ${kind}`), role: type === 'radio' ? 'radiogroup' : 'group' },
    ...options.map(({ label }, index) =>
      makeElement(
        'label',
        part('container'),
        makeElement('span', part('label-wrapper'), inputs[index], makeElement('span', part('label'))),
        makeElement('span', part('text'), label),
      ),
    ),
  );
  // Any value other than "row" gives a column.
  const isRow = look.flexDirection === 'row';
  Object.assign(element.style, fontStyle(look), {
    flexDirection: isRow ? 'row' : 'column',
    gap: px(look.spaceBetweenBtn),
    color: look.textColor,
  });
  setBoxStyle(element, { ...look, size: look.boxSize });
  return { element, inputs };
}

/** The look of a box that can be ticked. */
export function setBoxStyle(
  element: HTMLElement,
  look: { size: number; color: string; backgroundColor: string; checkedColor: string },
): void {
  // Custom properties are inherited, so setting them once on the group reaches every box within
  // it.
  element.style.setProperty('--box-size', px(look.size));
  element.style.setProperty('--box-color', look.color);
  element.style.setProperty('--box-fill', look.backgroundColor);
  element.style.setProperty('--box-checked', look.checkedColor);
}
