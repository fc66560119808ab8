import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import type { ProductRow } from '../../core/api/records/product';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { followScroll } from '../follow-scroll';
import { ShopProductComponent } from '../shop-product/shop-product.component';
import { type Lines, moveLines } from './move-lines';

/**
 * The tiles of one category. Only those near the screen exist; the others keep their places, so that a menu of
 * thousands of products opens and scrolls like a short one.
 */
@Component({
  selector: 'app-product-grid',
  imports: [ShopProductComponent],
  template: `
    <div
      #list
      class="list"
      [class.two-in-a-row]="viewType() === 'column'"
      [style.--count]="rows().length"
      [style.--pairs]="$pairs()"
      [style.--fours]="$fours()"
      [style.padding-top.px]="$lines().first * $lineHeight()"
    >
      @for (row of $drawn(); track row.product.id) {
        <app-shop-product
          [productRow]="row"
          [viewType]="viewType()"
          [search]="search()"
          [isSearchFocus]="isSearchFocus()"
        />
      }
    </div>
  `,
  styleUrl: './product-grid.component.scss',
})
export class ProductGridComponent {
  readonly rows = input.required<readonly ProductRow[]>();
  readonly viewType = input<CatalogueViewType>('column');
  readonly search = input('');
  readonly isSearchFocus = input(false);

  protected readonly $pairs = computed(() => Math.ceil(this.rows().length / 2));
  protected readonly $fours = computed(() => Math.ceil(this.rows().length / 4));
  private readonly $list = viewChild.required<ElementRef<HTMLElement>>('list');
  /** The lines of tiles that exist, the last one not included. */
  protected readonly $lines = signal<Lines>({ first: 0, last: 0 });
  private readonly $columns = signal(1);
  protected readonly $lineHeight = signal(0);
  protected readonly $drawn = computed(() => {
    const { first, last } = this.$lines();
    return this.rows().slice(first * this.$columns(), last * this.$columns());
  });

  private nextLine?: ReturnType<typeof setTimeout>;

  constructor() {
    const destroyRef = inject(DestroyRef);
    followScroll(() => this.follow());
    afterNextRender(() => {
      this.follow();
      // Another width or size of text, and other products.
      const observer = new ResizeObserver(() => this.follow());
      observer.observe(this.$list().nativeElement);
      destroyRef.onDestroy(() => {
        observer.disconnect();
        clearTimeout(this.nextLine);
      });
    });
  }

  private follow(): void {
    const list = this.$list().nativeElement;
    const { top, height } = list.getBoundingClientRect();
    const isNear = top < 2 * innerHeight && top + height > -innerHeight;
    // A page that is covered by another one has no size, and keeps what it has drawn.
    if (!height || (!isNear && !this.$lines().last)) return;
    const columns = Number(getComputedStyle(list).getPropertyValue('--columns'));
    this.$columns.set(columns);
    const count = Math.ceil(this.rows().length / columns);
    const lineHeight = height / count;
    this.$lineHeight.set(lineHeight);
    const before = this.$lines();
    const lines = moveLines(before, { top, count, lineHeight, screenHeight: innerHeight });
    if (lines.first === before.first && lines.last === before.last) return;
    this.$lines.set(lines);
    // The rest comes line by line, each behind a frame, where nothing has to be laid out twice for it.
    clearTimeout(this.nextLine);
    requestAnimationFrame(() => (this.nextLine = setTimeout(() => this.follow())));
  }
}
