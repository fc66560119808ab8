/**
 * Marks what was searched for, for an `innerHTML` binding. Names may carry markup of their own, whose tags and
 * entities are no text.
 */
export function highlight(text: string, search: string | null | undefined): string {
  if (!search) return text;
  const found = search.replace(/[.*+?^${}()|[\]\\/]/g, '\\$&');
  return text.replace(new RegExp(`<[^>]*>|&#?\\w+;|(${found})`, 'giu'), (part, match?: string) =>
    match ? `<span class="highlight">${match}</span>` : part,
  );
}
