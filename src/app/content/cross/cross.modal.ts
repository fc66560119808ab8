/*
 * Fetches an address from the backend when the sheet opens, checks it and shows it in a frame.
 * Anything thrown on the way lands in `$failure`, which puts an error page in place of the frame;
 * its repeat event runs `loadPage` again from the start.
 */
import { Component, OnInit, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { record, text } from '../../core/api/read';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { isFrameAddress } from '../../../markup/safe-address';
import { PageFrameComponent } from '../../core/navigation/page-frame.component';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** A page of a partner, whose address the backend makes anew for each visit of a customer. */
@Component({
  selector: 'cross-modal',
  imports: [ErrorPageComponent, PageFrameComponent, SheetComponent, VarTextPipe],
  template: `
    <app-sheet [heading]="'cross.header.title' | var_text" label="Партнёры">
      @if ($failure(); as failure) {
        <app-error-page [failure]="failure" (repeatEvent)="loadPage()" />
      } @else {
        <app-page-frame label="Страница партнёра" [url]="$url()" />
      }
    </app-sheet>
  `,
})
export class CrossModal implements OnInit {
  private readonly apiService = inject(ApiService);

  /**
   * Null until an address has passed the check; the frame component is already drawn by then.
   */
  protected readonly $url = signal<string | null>(null);
  protected readonly $failure = signal<unknown>(null);

  ngOnInit(): void {
    void this.loadPage();
  }

  protected async loadPage(): Promise<void> {
    // Takes the error page away at once, so a new try shows the frame while it waits.
    this.$failure.set(null);
    try {
      const { url } = record({ url: text })(await this.apiService.getCrossUrl());
      // Stands before the signal is set, so a refused address never reaches the frame and is
      // reported like a failed request.
      if (!isFrameAddress(url)) throw new Error(`The partner's page is not secure: ${url}`);
      this.$url.set(url);
    } catch (failure) {
      console.error('[CrossModal]', failure);
      this.$failure.set(failure);
    }
  }
}
