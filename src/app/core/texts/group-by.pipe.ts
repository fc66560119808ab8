import { Pipe, PipeTransform } from '@angular/core';
import { readBackendDate } from './backend-date';

export interface Group<Item> {
  /** What the field of its first element holds. */
  key: unknown;
  data: Item[];
}

/**
 * Puts together what has the same value in a field, or a date of the same day. Groups come in the order of their
 * first elements, but numbers in their own. Not pure: lists may grow in place.
 */
@Pipe({ name: 'groupBy', pure: false })
export class GroupByPipe implements PipeTransform {
  transform<Item extends object>(list: readonly Item[], field: keyof Item, isByDay = false): Group<Item>[] {
    const groups = Object.create(null) as Record<string, Group<Item> | undefined>;
    for (const item of list) {
      const key = isByDay ? dayOf(item[field]) : String(item[field]);
      (groups[key] ??= { key: item[field], data: [] }).data.push(item);
    }
    return Object.values(groups) as Group<Item>[];
  }
}

/** Values that are no dates all give the same text. */
function dayOf(value: unknown): string {
  return new Date(readBackendDate(value) as Date | string | number).toDateString();
}
