import {
  Component,
  DestroyRef,
  ElementRef,
  afterNextRender,
  afterRenderEffect,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import type { ProductModel, ProductRow } from '../../core/api/records/product';
import { numberText } from '../../core/texts/numbers';
import { toPlainText } from '../../core/texts/plain-text.pipe';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { followScroll } from '../follow-scroll';
import { findShown } from '../shop-product/priced-row';
import { ShopProductComponent } from '../shop-product/shop-product.component';
import { countLines } from './count-lines';
import { type Lines, moveLines } from './move-lines';
import { signWidths } from './sign-widths';

/** Longer names are cut. */
const MOST_LINES = 4;

/** What is written small above a price. It needs room only where the price has none for the plus beside it. */
function countNotes(product: ProductModel): number {
  const { price, old_price, price_unit } = findShown(product);
  const isPlusBelow = !!price_unit || numberText(price).length > '1 290'.length;
  return isPlusBelow ? [price_unit, old_price].filter(Boolean).length : 0;
}

/**
 * The tiles of one category, each line as high as its longest name needs. Only those near the screen exist; the others
 * keep their places, so that a menu of thousands of products opens and scrolls like a short one.
 */
@Component({
  selector: 'app-product-grid',
  imports: [ShopProductComponent],
  template: `
    <div
      #list
      class="list menu-blocks"
      [class.two-in-a-row]="viewType() === 'column'"
      [style.padding-top.px]="$edges()[$lines().first]"
      [style.grid-template-rows]="$heights()"
    >
      <span #ruler class="ruler"></span>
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

  private readonly $list = viewChild.required<ElementRef<HTMLElement>>('list');
  private readonly $ruler = viewChild.required<ElementRef<HTMLElement>>('ruler');
  /** Changes with the width of the page and the size of its text. */
  private readonly $size = signal<unknown>(null);
  private readonly $columns = signal(1);
  /** Where each line of tiles begins, and where the last one ends. */
  protected readonly $edges = signal<readonly number[]>([0]);
  /** The lines of tiles that exist, the last one not included. */
  protected readonly $lines = signal<Lines>({ first: 0, last: 0 });
  protected readonly $heights = computed(() => {
    const { first, last } = this.$lines();
    const edges = this.$edges().slice(first, last + 1);
    return edges
      .slice(1)
      .map((edge, line) => `${edge - edges[line]}px`)
      .join(' ');
  });
  protected readonly $drawn = computed(() => {
    const { first, last } = this.$lines();
    return this.rows().slice(first * this.$columns(), last * this.$columns());
  });

  private nextLine?: ReturnType<typeof setTimeout>;

  constructor() {
    const destroyRef = inject(DestroyRef);
    followScroll(() => this.follow());
    afterNextRender(() => {
      const observer = new ResizeObserver((sizes) => this.$size.set(sizes));
      observer.observe(this.$ruler().nativeElement);
      destroyRef.onDestroy(() => {
        observer.disconnect();
        clearTimeout(this.nextLine);
      });
    });
    afterRenderEffect({
      earlyRead: () => {
        this.$size();
        return this.findEdges();
      },
      write: ($found) => {
        const edges = $found();
        if (!edges) return;
        this.$edges.set(edges);
        // Not with the next drawing: the page may be about to scroll to what stands below.
        this.$list().nativeElement.style.height = `${edges.at(-1)}px`;
      },
      read: () => {
        this.$edges();
        this.follow();
      },
    });
  }

  /** Without drawing a single tile: the ruler is as wide as a name, and as high as a tile without one. */
  private findEdges(): number[] | null {
    const rows = this.rows();
    const viewType = this.viewType();
    const ruler = getComputedStyle(this.$ruler().nativeElement);
    const width = parseFloat(ruler.width);
    // A page that is covered by another one has no size, and keeps what it has drawn.
    if (!width) return null;
    const columns = Number(ruler.getPropertyValue('--columns'));
    this.$columns.set(columns);
    const widthOf = signWidths(ruler);
    const lines = rows.map(
      ({ name, product }) =>
        Math.min(countLines(toPlainText(name), width, widthOf), MOST_LINES) + countNotes(product),
    );
    const edges = [0];
    for (let i = 0; i < lines.length; i += columns) {
      const most = Math.max(...lines.slice(i, i + columns), viewType === 'row' ? 2 : 1);
      edges.push(edges.at(-1)! + parseFloat(ruler.height) + most * parseFloat(ruler.lineHeight));
    }
    return edges;
  }

  private follow(): void {
    const { top, height } = this.$list().nativeElement.getBoundingClientRect();
    const isNear = top < 2 * innerHeight && top + height > -innerHeight;
    if (!height || (!isNear && !this.$lines().last)) return;
    const before = this.$lines();
    const lines = moveLines(before, { top, edges: this.$edges(), screenHeight: innerHeight });
    if (lines.first === before.first && lines.last === before.last) return;
    this.$lines.set(lines);
    // The rest comes line by line, each behind a frame, where nothing has to be laid out twice for it.
    clearTimeout(this.nextLine);
    requestAnimationFrame(() => (this.nextLine = setTimeout(() => this.follow())));
  }
}
