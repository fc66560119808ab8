import { WidgetElementType as Type } from '../enums/widget-element-type';

export const AVAILABLE_ELEMENTS: readonly string[] = Object.values(Type);

/** They take no part in how large a page is. */
export const NO_SIZE_ELEMENTS: readonly string[] = [Type.HIDDEN_INPUT, Type.HTML_INPUT];
