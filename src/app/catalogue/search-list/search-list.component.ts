import { Component, DestroyRef, computed, effect, inject, input, output } from '@angular/core';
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
})
export class SearchListComponent {
  readonly search = input.required<string>();
  readonly isSearchFocus = input(false);
  readonly closeEvent = output<void>();

  protected readonly searchListStateService = inject(SearchListStateService);
  private readonly destroyRef = inject(DestroyRef);

  protected readonly $isRunning = computed(
    () =>
      !this.searchListStateService.$isErrorResponse() &&
      this.searchListStateService.$found()?.search !== this.search(),
  );
  protected readonly $count = computed(() => {
    const { categoryList = [], productList = [] } = this.searchListStateService.$found() ?? {};
    return categoryList.length + productList.length;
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
