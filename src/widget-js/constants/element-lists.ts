import { WidgetElementType as Type } from '../enums/widget-element-type';

export const AVAILABLE_ELEMENTS: readonly string[] = Object.values(Type);

/** What a customer fills in. They are checked before a widget sends its data. */
export const INPUT_ELEMENTS: readonly string[] = [
  Type.TEXT_INPUT,
  Type.EMAIL_INPUT,
  Type.NUM_INPUT,
  Type.MULTISELECT,
  Type.DATEPICKER,
  Type.TIMEPICKER,
  Type.STAR_RATING,
  Type.PHONE_INPUT,
  Type.CHECKBOX,
  Type.TEXT_AREA,
  Type.FILE_INPUT,
  Type.IMG_MULTISELECT,
  Type.RADIO_BTN,
];

/** They take no part in how large a page is. */
export const NO_SIZE_ELEMENTS: readonly string[] = [Type.HIDDEN_INPUT, Type.HTML_INPUT];
