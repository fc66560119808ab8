import { Component, DestroyRef, computed, effect, inject, input } from '@angular/core';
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
  host: { '[class.renewing]': '$isRenewed()' },
})
export class SearchListComponent {
  readonly search = input.required<string>();
  readonly isSearchFocus = input(false);

  protected readonly searchListStateService = inject(SearchListStateService);
  private readonly destroyRef = inject(DestroyRef);

  /** What was found for another text stays until then. */
  protected readonly $isRenewed = computed(() => {
    const found = this.searchListStateService.$found();
    return !!found && found.search !== this.search();
  });

  constructor() {
    const { $occasion } = inject(OrderService);
    let searchBefore = '';
    effect((onCleanup) => {
      $occasion();
      const isTyping = this.search() !== searchBefore;
      searchBefore = this.search();
      const timer = setTimeout(() => this.repeat(), isTyping ? PAUSE_MS : 0);
      onCleanup(() => clearTimeout(timer));
    });
  }

  protected repeat(): void {
    void this.searchListStateService.search(this.search(), this.destroyRef);
  }
}
