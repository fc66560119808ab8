import {
  Component,
  ElementRef,
  afterNextRender,
  afterRenderEffect,
  computed,
  effect,
  inject,
  input,
  signal,
  viewChildren,
} from '@angular/core';
import type { ProductRow } from '../../core/api/records/product';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { ShopProductComponent } from '../shop-product/shop-product.component';

/** So many products come and go together: few enough to be drawn between two frames of a slow phone. */
const BLOCK_SIZE = 2;

/**
 * The tiles of one category. Only those near the screen exist; the others keep their places, so that a menu of
 * thousands of products opens and scrolls like a short one.
 */
@Component({
  selector: 'app-product-grid',
  imports: [ShopProductComponent],
  template: `
    @for (block of $blocks(); track $index) {
      <div
        #block
        class="block"
        [class.two-in-a-row]="viewType() === 'column'"
        [style.--count]="block.rows.length"
        [style.--pairs]="block.pairs"
      >
        @if ($near().has($index)) {
          @for (row of block.rows; track row.product.id) {
            <app-shop-product
              [productRow]="row"
              [viewType]="viewType()"
              [search]="search()"
              [isSearchFocus]="isSearchFocus()"
            />
          }
        }
      </div>
    }
  `,
  styleUrl: './product-grid.component.scss',
})
export class ProductGridComponent {
  readonly rows = input.required<readonly ProductRow[]>();
  readonly viewType = input<CatalogueViewType>('column');
  readonly search = input('');
  readonly isSearchFocus = input(false);

  protected readonly $blocks = computed(() => {
    const rows = this.rows();
    return Array.from({ length: Math.ceil(rows.length / BLOCK_SIZE) }, (_, place) => {
      const block = rows.slice(place * BLOCK_SIZE, (place + 1) * BLOCK_SIZE);
      return { rows: block, pairs: Math.ceil(block.length / 2) };
    });
  });
  protected readonly $near = signal<ReadonlySet<number>>(new Set());

  private readonly $elements = viewChildren<ElementRef<HTMLElement>>('block');

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    const $scroller = signal<HTMLElement | null>(null);
    afterNextRender(async () => {
      $scroller.set((await host.closest('ion-content')?.getScrollElement()) ?? null);
    });
    // What is on the screen at once does not wait for the observer, whose word comes some frames later.
    afterRenderEffect({
      read: () => {
        const elements = this.elements;
        if (!isOnScreen(host)) return;
        this.$near.set(new Set(elements.flatMap((element, block) => (isOnScreen(element) ? block : []))));
      },
    });
    effect((onCleanup) => {
      const root = $scroller();
      if (!root) return;
      const observer = new IntersectionObserver((changes) => this.follow(changes), {
        root,
        rootMargin: '100% 0px',
      });
      this.elements.forEach((element) => observer.observe(element));
      onCleanup(() => observer.disconnect());
    });
  }

  private get elements(): HTMLElement[] {
    return this.$elements().map(({ nativeElement }) => nativeElement);
  }

  private follow(changes: readonly IntersectionObserverEntry[]): void {
    const near = new Set(this.$near());
    for (const { target, isIntersecting } of changes) {
      const block = this.elements.indexOf(target as HTMLElement);
      if (isIntersecting) near.add(block);
      else near.delete(block);
    }
    this.$near.set(near);
  }
}

function isOnScreen(element: Element): boolean {
  const { top, bottom } = element.getBoundingClientRect();
  return top < innerHeight && bottom > 0;
}
