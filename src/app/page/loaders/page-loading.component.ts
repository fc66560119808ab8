import { Component, inject } from '@angular/core';
import { PageLoadingService } from './page-loading.service';

/** Answers the tap that asked for a page, over the page that the customer still sees. */
@Component({
  selector: 'app-page-loading',
  template: `
    @if (pageLoadingService.$isLoading()) {
      <span class="sign">Загрузка</span>
    }
  `,
  styleUrl: './page-loading.component.scss',
  host: { role: 'status' },
})
export class PageLoadingComponent {
  protected readonly pageLoadingService = inject(PageLoadingService);
}
