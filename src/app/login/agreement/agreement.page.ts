import { AsyncPipe } from '@angular/common';
import { Component } from '@angular/core';
import { MarketingPageVisit } from '../../core/marketing/marketing-page-visit';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { SafeHtmlPipe } from '../../core/texts/safe-html.pipe';
import { VarTextReactivePipe } from '../../core/texts/var-text-reactive.pipe';

/** The terms that a customer accepts by going on with a login. */
@MarketingPageVisit('agreement-modal')
@Component({
  selector: 'app-agreement-page',
  imports: [AsyncPipe, SafeHtmlPipe, SheetComponent, VarTextReactivePipe],
  template: `
    <app-sheet closeBy="button" [heading]="('agreement.header.title' | var_text_reactive | async) ?? ''">
      <div class="rich-text" [innerHTML]="'agreement.content' | var_text_reactive | async | safeHtml"></div>
    </app-sheet>
  `,
})
export class AgreementPage {}
