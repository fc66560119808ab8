/*
 * Joins the readers of all kinds into one table and picks from it by the saved element type. The
 * chosen reader gets the whole saved element, not just its type.
 */
import type { WidgetElementType } from '../enums/widget-element-type';
import type { CustomProps, ElementProps } from '../records/widget-record';
import { actionReaders, timestamp } from './action-readers';
import { displayReaders } from './display-readers';
import { inputReaders, option } from './input-readers';
import { type Reader, list, membersOf, optional, record, text } from './readers';

/**
 * The `Record` type makes the compiler ask for a reader for each element type.
 */
const readers: Record<WidgetElementType, Reader<ElementProps>> = {
  ...inputReaders,
  ...displayReaders,
  ...actionReaders,
};

/** Nothing for an element of a kind that nobody knows. */
export function readElement(saved: unknown): ElementProps | undefined {
  const type = text()(membersOf(saved)['elementType']);
  // `hasOwn` keeps names that objects inherit, such as "constructor", from being taken for a kind.
  return Object.hasOwn(readers, type) ? readers[type as WidgetElementType](saved) : undefined;
}

/**
 * Unset members stay undefined, but an empty list of options is read as an empty list.
 */
export const readCustomProps = record<CustomProps>({
  id: text(),
  dynamicOptions: optional(list(option)),
  timestamp: optional(timestamp),
});
