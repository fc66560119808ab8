/*
 * Shortens a text to a limit and marks the cut with an ellipsis.
 */
import { Pipe, PipeTransform } from '@angular/core';

export interface TruncateOptions {
  /**
   * Counts the text alone: the ellipsis comes on top of it.
   */
  limit: number;
  /** Cuts between two words where there are two. */
  completeWords?: boolean;
  ellipsis?: string;
}

@Pipe({ name: 'truncate' })
export class TruncatePipe implements PipeTransform {
  transform(
    text: string | null | undefined,
    { limit, completeWords = false, ellipsis = '...' }: TruncateOptions,
  ): string {
    if (!text || text.length <= limit) return text ?? '';
    const end = completeWords ? text.lastIndexOf(' ', limit - 1) : limit;
    // `end` is -1 without a space and 0 with only a leading one, and both fall back to the hard
    // cut.
    return text.slice(0, end > 0 ? end : limit) + ellipsis;
  }
}
