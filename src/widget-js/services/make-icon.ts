/*
 * Builds a decorative span that screen readers skip, or gives undefined, which makeElement drops
 * from its children.
 */
import { UNIQ_ID, uniq } from '../constants/uniq-id';
import type { Icon } from '../records/element-props';
import { makeElement } from './make-element';

/** The sign beside a text, where there is one. */
export function makeIcon(icon: Icon | undefined, place: string): HTMLElement | undefined {
  if (!icon) return undefined;
  // Replaces the first "tavik" only; the rest of the class stays.
  const sign = icon.class.replace('tavik', `${UNIQ_ID}-icon`);
  return makeElement('span', {
    class: `${uniq(`${place} ${place}_${icon.position}`)} ${sign}`,
    'aria-hidden': 'true',
    'data-type': 'icon',
  });
}
