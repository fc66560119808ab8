import {
  Component,
  DestroyRef,
  ElementRef,
  OnInit,
  afterRenderEffect,
  computed,
  inject,
  input,
  linkedSignal,
  signal,
  untracked,
  viewChild,
  viewChildren,
} from '@angular/core';
import type { Category } from '../../core/api/records/category';
import { ErrorPageComponent } from '../../core/error-page/error-page.component';
import { isStillnessWanted } from '../../core/platform/is-stillness-wanted';
import { PlainTextPipe } from '../../core/texts/plain-text.pipe';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { type Occasion, isElsewhere } from '../../state/order/occasion';
import { OrderService } from '../../state/order/order.service';
import { CatalogUtilsService } from '../../state/products/catalog-utils.service';
import { followScroll } from '../follow-scroll';
import { ProductGridComponent } from '../product-grid/product-grid.component';
import { type CategoryContent, ProductListStateService } from '../product-list-state.service';
import { ShopCategoryComponent } from '../shop-category/shop-category.component';
import { ProductSkeletonComponent } from '../skeletons/product-skeleton.component';

/** Distance to the end of the list at which it counts as read. */
const BOTTOM_PX = 10;
const EDGE_PX = 16;

type SectionContent = Pick<CategoryContent, 'categoryList' | 'productList'>;

/** A restaurant's menu: all its dishes in one list, section below section, and a row of chips that lead to them. */
@Component({
  selector: 'app-category-slider',
  imports: [
    ErrorPageComponent,
    PlainTextPipe,
    ProductGridComponent,
    ProductSkeletonComponent,
    ShopCategoryComponent,
    VarTextPipe,
  ],
  providers: [ProductListStateService],
  templateUrl: './category-slider.component.html',
  styleUrl: './category-slider.component.scss',
  // With a touch the customer reads on: a section that he asked for before no longer takes him away.
  host: { '(pointerdown)': '$awaited.set(null)' },
})
export class CategorySliderComponent implements OnInit {
  readonly categories = input.required<readonly Category[]>();
  /** The category to begin with. */
  readonly scrollToCategoryId = input<string | null>(null);

  private readonly destroyRef = inject(DestroyRef);
  private readonly productListStateService = inject(ProductListStateService);
  protected readonly viewType = inject(CatalogUtilsService).getViewType();

  private readonly $occasion = inject(OrderService).$occasion;
  /** By category. Null stands for one that could not be loaded. */
  private readonly $answers = linkedSignal<Occasion, ReadonlyMap<string, SectionContent | null>>({
    source: this.$occasion,
    computation: (here, before) => (before && !isElsewhere(here, before.source) ? before.value : new Map()),
  });
  /** In their order: a section that came early must not be pushed down by one that comes late. */
  protected readonly $sections = computed(() => {
    const answers = this.$answers();
    const missing = this.categories().findIndex(({ id }) => !answers.has(id));
    const ready = missing < 0 ? this.categories() : this.categories().slice(0, missing);
    return ready.map((category) => ({ category, content: answers.get(category.id) ?? null }));
  });
  protected readonly $isLoading = computed(() => this.$sections().length < this.categories().length);
  protected readonly $hasFailed = computed(
    () => !this.$isLoading() && this.$sections().every(({ content }) => content === null),
  );
  /** Kept by its id, since another café may have more sections before it, or fewer. */
  private readonly $activeId = signal<string | null>(null);
  protected readonly $active = computed(() => {
    const ids = this.categories().map(({ id }) => id);
    return Math.max(ids.indexOf(this.$activeId() ?? ''), 0);
  });
  protected readonly $reloaded = signal<string | null>(null);

  private readonly $chipBar = viewChild<ElementRef<HTMLElement>>('chipBar');
  private readonly $elements = viewChildren<ElementRef<HTMLElement>>('section');
  private readonly $scroller = signal<HTMLElement | null>(null);
  /** Where the last chip has led. While the list stands there, the chip stays marked. */
  private landedAt?: number;
  /** The section to scroll to as soon as it has come. */
  protected readonly $awaited = signal<string | null>(null);

  constructor() {
    followScroll(
      (scroller) => this.follow(scroller),
      (scroller) => this.$scroller.set(scroller),
    );
    afterRenderEffect(() => {
      const scroller = this.$scroller();
      const awaited = this.$awaited();
      const index = this.$sections().findIndex(({ category }) => category.id === awaited);
      // Not every café has every section.
      if (index < 0 && !this.$isLoading()) this.$awaited.set(null);
      const section = this.$elements().at(index)?.nativeElement;
      if (scroller && index >= 0 && section) untracked(() => this.goTo(section, scroller));
    });
    afterRenderEffect(() => {
      // The dishes of another café are loading: the customer stays in the section that he was in.
      if (!this.$answers().size) this.$awaited.update((awaited) => awaited ?? untracked(this.$activeId));
    });
    afterRenderEffect(() => this.showChip(this.$active()));
  }

  ngOnInit(): void {
    this.$awaited.set(this.scrollToCategoryId());
    void this.load();
  }

  /** What shows already stays until its new version is there. */
  async load(categories = this.categories(), isForceCache = false): Promise<void> {
    await Promise.all(categories.map((category) => this.loadSection(category, isForceCache)));
  }

  protected repeat(): void {
    this.$answers.set(new Map());
    void this.load();
  }

  protected async reloadSection(category: Category): Promise<void> {
    this.$reloaded.set(category.id);
    await this.loadSection(category);
    this.$reloaded.set(null);
  }

  private async loadSection({ id, is_external_url }: Category, isForceCache = false): Promise<void> {
    const occasion = this.$occasion();
    let content: SectionContent | null = { categoryList: [], productList: [] };
    try {
      if (!is_external_url) {
        content = await this.productListStateService.fetchSliderProductList({
          categoryId: id,
          isForceCache,
          destroyRef: this.destroyRef,
        });
      }
    } catch (error) {
      console.warn('[CategorySlider] No products', id, error);
      content = this.$answers().get(id) ?? null;
    }
    // Dropped when the order goes to another place by now, for which another load has begun.
    if (occasion === this.$occasion()) this.$answers.update((answers) => new Map(answers).set(id, content));
  }

  protected openSection({ id }: Category): void {
    this.$activeId.set(id);
    this.$awaited.set(id);
  }

  private goTo(section: HTMLElement, scroller: HTMLElement): void {
    this.$activeId.set(this.$awaited());
    this.$awaited.set(null);
    scroller.scrollTop += section.getBoundingClientRect().top - this.getTop();
    this.landedAt = scroller.scrollTop;
  }

  private follow({ scrollTop, scrollHeight, clientHeight }: HTMLElement): void {
    // Sections that come above the awaited one move the list, too.
    if (this.$awaited() || scrollTop === this.landedAt) return;
    this.landedAt = undefined;
    const isAtBottom = !this.$isLoading() && scrollTop > scrollHeight - clientHeight - BOTTOM_PX;
    const sections = this.$elements();
    const top = this.getTop() + 1;
    const current = isAtBottom
      ? sections.length - 1
      : sections.findLastIndex(({ nativeElement }) => nativeElement.getBoundingClientRect().top <= top);
    this.$activeId.set(this.$sections().at(Math.max(current, 0))?.category.id ?? null);
  }

  /** Where a section begins that is being read: below the chips. */
  private getTop(): number {
    return this.$chipBar()!.nativeElement.getBoundingClientRect().bottom;
  }

  private showChip(index: number): void {
    const bar = this.$chipBar()?.nativeElement;
    const chip = bar?.children[index] as HTMLElement | undefined;
    if (!bar || !chip) return;
    bar.scrollTo({
      // In the middle, unless that would cut the beginning of a long name.
      left: chip.offsetLeft - Math.max((bar.clientWidth - chip.offsetWidth) / 2, EDGE_PX),
      behavior: isStillnessWanted() ? 'instant' : 'smooth',
    });
  }
}
