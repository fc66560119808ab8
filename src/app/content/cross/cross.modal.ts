import { Component, DestroyRef, OnInit, inject, signal } from '@angular/core';
import { ApiService } from '../../core/api/api.service';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { isFrameAddress } from '../../core/navigation/frame-address';
import { PageFrameComponent } from '../../core/navigation/page-frame.component';
import { AlertService, ErrorRecord } from '../../core/overlay/alert.service';
import { SheetComponent } from '../../core/overlay/sheet.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';

/** A page of a partner, whose address the backend makes anew for each visit of a customer. */
@Component({
  selector: 'cross-modal',
  imports: [ErrorPageComponent, PageFrameComponent, SheetComponent, VarTextPipe],
  template: `
    <app-sheet [heading]="'cross.header.title' | var_text" label="Партнёры">
      @if ($isFailed()) {
        <app-error-page (repeatEvent)="loadPage()" />
      } @else {
        <app-page-frame label="Страница партнёра" [url]="$url()" />
      }
    </app-sheet>
  `,
})
export class CrossModal implements OnInit {
  private readonly alerts = inject(AlertService);
  private readonly api = inject(ApiService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly $url = signal<string | null>(null);
  protected readonly $isFailed = signal(false);

  ngOnInit(): void {
    void this.loadPage();
  }

  protected async loadPage(): Promise<void> {
    this.$isFailed.set(false);
    try {
      const { url } = await this.api.getCrossUrl();
      if (!isFrameAddress(url)) throw new Error(`The partner's page is not secure: ${url}`);
      this.$url.set(url);
    } catch (failure) {
      console.error('[CrossModal]', failure);
      this.$isFailed.set(true);
      if (failure instanceof Error || this.destroyRef.destroyed) return;
      await this.alerts.error(failure as ErrorRecord);
    }
  }
}
