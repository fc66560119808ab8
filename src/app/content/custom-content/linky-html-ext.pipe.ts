import { Pipe, PipeTransform } from '@angular/core';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';

/**
 * An article's markup for an `innerHTML` binding. What its links and marked elements do is up to
 * `MarkedElementsService`, which has to hear of every click on it.
 */
@Pipe({ name: 'linkyHtmlExt' })
export class LinkyHtmlExtPipe extends SafeHtmlPipe implements PipeTransform {}
