import { Pipe, PipeTransform } from '@angular/core';
import { cleanWords } from './clean-words';

/** A short text of the organisation, for an `innerHTML` binding. */
@Pipe({ name: 'words' })
export class WordsPipe implements PipeTransform {
  transform(markup: string | null | undefined): string {
    return cleanWords(markup ?? '');
  }
}
