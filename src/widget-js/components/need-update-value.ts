import { WidgetElementType as Type } from '../enums/widget-element-type';
import type { WidgetDataEntry } from '../records/widget-events';

const isEmpty = (value: unknown) => !value || value === '__:__' || (Array.isArray(value) && !value.length);

const takers: string[] = [
  Type.TEXT_INPUT,
  Type.EMAIL_INPUT,
  Type.PHONE_INPUT,
  Type.TEXT_AREA,
  Type.TIMEPICKER,
  Type.MULTISELECT,
  Type.DATEPICKER,
  Type.STAR_RATING,
];

/**
 * Whether an element takes over the value of the one that it repeats. Hidden values and numbers always follow; elsewhere
 * what a customer has put in stays, but not what was only repeated before he went back and corrected it.
 */
export function needUpdateValue(
  source: WidgetDataEntry,
  own: WidgetDataEntry,
  type: Type,
  isRepeated: boolean,
): boolean {
  if (type === Type.HIDDEN_INPUT) return true;
  const differs = String(source.value) !== String(own.value);
  if (type === Type.NUM_INPUT) return differs;
  if (!takers.includes(type)) return false;
  return isRepeated ? differs : isEmpty(own.value) && !isEmpty(source.value);
}
