import type { WidgetDataEntry } from '../records/widget-events';

/** Puts in place of each {{N}} what the customer has given to element N. */
export function fillPlaceholders(
  text: string,
  data: WidgetDataEntry[],
  write: (value: string) => string = (value) => value,
): string {
  return text.replace(/\{\{\s*(\d+)\s*\}\}/g, (_placeholder, id: string) => {
    const value = data.find((entry) => entry.id === `tavik_${id}`)?.value;
    // Lists become their entries, parted by commas.
    return value ? write(String(value)) : '';
  });
}
