import { Pipe, PipeTransform } from '@angular/core';
import { escapeMarkup } from './escape-markup';

/** Web and e-mail addresses. What ends a sentence or a bracket does not belong to them. */
const LINK = /(?:(?:ftp|https?):\/\/|(www\.)|(mailto:)?[\w.%+-]+@)\S*[^\s.;,(){}<>"”’]/gi;

/** Plain text as markup for an `innerHTML` binding, with links. */
@Pipe({ name: 'linkyTextExt' })
export class LinkyTextExtPipe implements PipeTransform {
  transform<Text extends string | null | undefined>(text: Text): Text | string {
    if (!text) return text;
    let end = 0;
    let markup = '';
    for (const { 0: link, 1: www, 2: mailto, index } of text.matchAll(LINK)) {
      const isMail = !www && !mailto && !/^(?:ftp|https?):\/\//i.test(link);
      const address = (www ? 'http://' : isMail ? 'mailto:' : '') + link;
      const name = mailto ? link.slice(mailto.length) : link;
      markup += `${escapeMarkup(text.slice(end, index))}<a href="${escapeMarkup(address)}">${escapeMarkup(name)}</a>`;
      end = index + link.length;
    }
    return (markup + escapeMarkup(text.slice(end))).replaceAll('\r', '').replaceAll('\n', '<br>');
  }
}
