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
  untracked,
  viewChild,
} from '@angular/core';
import type { ProductRow } from '../../core/api/records/product';
import { AppWidthService } from '../../core/platform/app-width.service';
import type { CatalogueViewType } from '../../state/products/catalog-utils.service';
import { followScroll } from '../follow-scroll';
import { getTextLimitByScreenWidth } from '../get-text-limit-by-screen-width';
import { ShopProductComponent } from '../shop-product/shop-product.component';
import { type Measures, findEdges, isSame } from './find-edges';
import { type Lines, moveLines } from './move-lines';
import { signWidths } from './sign-widths';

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

  private readonly appWidthService = inject(AppWidthService);
  /** Only a wide tile has room for a long name. */
  private readonly $rows = computed(() =>
    this.viewType() === 'row'
      ? this.rows()
      : this.rows().map((row) => ({
          ...row,
          name: getTextLimitByScreenWidth(row.name, this.appWidthService.$width()),
        })),
  );

  private readonly $list = viewChild.required<ElementRef<HTMLElement>>('list');
  private readonly $ruler = viewChild.required<ElementRef<HTMLElement>>('ruler');
  /** Changes with the width of the page and the size of its text. */
  private readonly $size = signal<unknown>(null);
  private readonly $measures = signal<Measures | null>(null, { equal: isSame });
  /** Where each line of tiles begins, and where the last one ends. */
  protected readonly $edges = computed(() => {
    const measures = this.$measures();
    return measures ? findEdges(this.$rows(), measures) : [0];
  });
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
    const columns = this.$measures()?.columns ?? 1;
    return this.$rows().slice(first * columns, last * columns);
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
        this.viewType();
        this.measure();
      },
      // Not with the next drawing: the page may be about to scroll to what stands below.
      write: () => (this.$list().nativeElement.style.height = `${this.$edges().at(-1)}px`),
      read: () => {
        this.$edges();
        untracked(() => this.follow());
      },
    });
  }

  /** The ruler is as wide as a name, and as high as a tile without one. */
  private measure(): void {
    const ruler = getComputedStyle(this.$ruler().nativeElement);
    const width = parseFloat(ruler.width);
    // A page that is covered by another one has no size, and keeps what it has drawn.
    if (!width) return;
    this.$measures.set({
      columns: Number(ruler.getPropertyValue('--columns')),
      width,
      height: parseFloat(ruler.height),
      lineHeight: parseFloat(ruler.lineHeight),
      leastLines: this.viewType() === 'row' ? 2 : 1,
      widthOf: signWidths(ruler),
    });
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
