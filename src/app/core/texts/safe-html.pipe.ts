import { Pipe, PipeTransform } from '@angular/core';
import { SafeHtml } from '@angular/platform-browser';

/** Server markup for an `innerHTML` binding: its look stays, whatever could run code goes. */
@Pipe({ name: 'safeHtml' })
export class SafeHtmlPipe implements PipeTransform {
  transform(html: string | null | undefined): SafeHtml {
    return html ?? '';
  }
}
