/*
 * Starts a search once the customer has stopped typing for a moment, and leaves the request and
 * its answer to its own SearchListStateService. Each change of the text or of the order's occasion
 * starts the pause anew, so only the last text of a quick series is asked for.
 */
import { Component, DestroyRef, effect, inject, input } from '@angular/core';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OrderService } from '../../state/order/order.service';
import { ProductGridComponent } from '../product-grid/product-grid.component';
import { ShopCategoryComponent } from '../shop-category/shop-category.component';
import { ProductSkeletonComponent } from '../skeletons/product-skeleton.component';
import { SearchListStateService } from './search-list-state.service';

/** Length of a pause in typing after which the search begins: then the customer looks up. */
const PAUSE_MS = 500;

/** What a search in the menu finds, while the customer is still typing. */
@Component({
  selector: 'app-search-list',
  imports: [
    ErrorPageComponent,
    ProductGridComponent,
    ProductSkeletonComponent,
    ShopCategoryComponent,
    VarTextPipe,
  ],
  providers: [SearchListStateService],
  templateUrl: './search-list.component.html',
  styleUrl: './search-list.component.scss',
  host: { '[class.renewing]': 'searchListStateService.$found() && searchListStateService.$loading()' },
})
export class SearchListComponent {
  readonly search = input.required<string>();
  readonly isSearchFocus = input(false);

  protected readonly searchListStateService = inject(SearchListStateService);
  private readonly destroyRef = inject(DestroyRef);

  constructor() {
    const { $occasion } = inject(OrderService);
    // An effect first runs after the inputs are set; the required `search` could not be read in
    // the constructor itself.
    effect((onCleanup) => {
      // Read only so that the effect runs again when it changes; its value isn't used.
      $occasion();
      this.search();
      // The first text waits too. With letters at 0, 200 and 400 ms, the first two timers are
      // cleared and one search starts at 900 ms.
      const timer = setTimeout(() => this.repeat(), PAUSE_MS);
      // Runs before each new run of the effect and when the component is destroyed, so no search
      // starts for a list that has gone.
      onCleanup(() => clearTimeout(timer));
    });
  }

  /**
   * Takes the text as it is now, without a pause.
   */
  protected repeat(): void {
    void this.searchListStateService.search(this.search(), this.destroyRef);
  }
}
