/*
 * Reads the value with `readBackendDate` and leaves the formatting to Angular's `DatePipe`.
 */
import { DatePipe } from '@angular/common';
import { Pipe, PipeTransform } from '@angular/core';
import { readBackendDate } from './backend-date';

type DateValue = Date | string | number | null | undefined;

/** Angular's date pipe for whatever the backend sends as a date. */
@Pipe({ name: 'datex' })
export class DatexPipe extends DatePipe implements PipeTransform {
  /**
   * Stands before the wider overload, since TypeScript takes the first that fits and `DateValue`
   * admits null as well.
   */
  override transform(value: null | undefined, format?: string): null;
  override transform(value: DateValue, format?: string): string | null;
  override transform(value: DateValue, format?: string): string | null {
    return super.transform(readBackendDate(value), format);
  }
}
