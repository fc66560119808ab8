import { Pipe, type PipeTransform } from '@angular/core';

const END_OF_LINE = /<(?:br|\/(?:p|div|li|h\d))\b[^>]*>/gi;

/** The words of a text that comes with markup, for places that have room for a few of them. */
export function toPlainText(html: string | null | undefined): string {
  if (!html || !/[<&]/.test(html)) return html ?? '';
  const { body } = new DOMParser().parseFromString(html.replace(END_OF_LINE, ' '), 'text/html');
  for (const part of body.querySelectorAll('script, style, button')) part.remove();
  return body.textContent.replace(/\s+/g, ' ').trim();
}

@Pipe({ name: 'plainText' })
export class PlainTextPipe implements PipeTransform {
  transform = toPlainText;
}
