import { Pipe, PipeTransform } from '@angular/core';

export function cutText(text: string | null | undefined, length: number): string {
  if (!text) return '';
  return text.length > length ? `${text.slice(0, length - 3)}...` : text;
}

/** Names on small tiles. A wide one has room for more. */
@Pipe({ name: 'cutText' })
export class CutTextPipe implements PipeTransform {
  transform(text: string | null | undefined, limit = 35, isWide = false): string {
    return cutText(text, isWide ? 45 : limit);
  }
}
