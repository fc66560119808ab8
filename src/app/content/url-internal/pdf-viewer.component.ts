/*
 * Loads a document once, when the component starts, and shows its pages through one child
 * component each. The reader's code comes through the loader first, then the document itself;
 * until the pages are set, the empty list shows a spinner. A failure on the way goes to the parent
 * as an event.
 */
import { Component, DestroyRef, OnInit, inject, input, output, signal } from '@angular/core';
import { IonSpinner } from '@ionic/angular/ion-spinner';
import { CodeLoaderService } from '../../core/navigation/code-loader.service';
import type { PdfDocument } from './pdf-document';
import { PdfPageComponent } from './pdf-page.component';

/** The pages of a document, one below the other, as wide as the sheet or twice that. */
@Component({
  selector: 'app-pdf-viewer',
  imports: [IonSpinner, PdfPageComponent],
  template: `
    @for (page of $pages(); track page) {
      <app-pdf-page [page]="page" [style.width.%]="isEnlarged() ? 200 : 100" />
    } @empty {
      <ion-spinner aria-label="Загрузка" />
    }
  `,
  styleUrl: './pdf-viewer.component.scss',
})
export class PdfViewerComponent implements OnInit {
  readonly url = input.required<string>();
  readonly isEnlarged = input(false);
  readonly failedEvent = output<void>();

  protected readonly $pages = signal<PdfDocument['pages']>([]);
  private readonly codeLoaderService = inject(CodeLoaderService);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    void this.open();
  }

  private async open(): Promise<void> {
    try {
      const reader = await this.codeLoaderService.load(() => import('./pdf-document'));
      const pdf = await reader?.openPdf(this.url());
      // Loading may outlast the component. Its destroy hook was not registered yet, so a document
      // that comes too late is closed here, without an event.
      if (this.destroyRef.destroyed) return pdf?.close();
      // Also reached when the loader gave no reader.
      if (!pdf) return this.failedEvent.emit();
      this.destroyRef.onDestroy(pdf.close);
      this.$pages.set(pdf.pages);
    } catch (failure) {
      console.error('[PdfViewer]', failure);
      if (!this.destroyRef.destroyed) this.failedEvent.emit();
    }
  }
}
