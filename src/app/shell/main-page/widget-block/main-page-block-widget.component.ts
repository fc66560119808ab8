import {
  Component,
  DestroyRef,
  ElementRef,
  OnDestroy,
  OnInit,
  computed,
  inject,
  input,
  signal,
  viewChild,
} from '@angular/core';
import { WidgetService } from '../../../core/marketing/widget.service';
import { StorageService } from '../../../core/storage/storage.service';
import type { MainPageBlock } from '../../../state/main-page/main-page.records';

/** How long the block keeps room for its widget: one that is not there by then won't come. */
const PATIENCE_MS = 5000;

/** A place for a marketing widget, which the widget engine fills. */
@Component({
  selector: 'main-page-block-widget',
  template: `
    <div
      #place
      class="main-page-block-widget"
      [id]="$containerId()"
      [style.min-height.px]="$keptHeight()"
    ></div>
  `,
  styles: ':host { display: block }',
})
export class MainPageBlockWidgetComponent implements OnInit, OnDestroy {
  readonly block = input.required<MainPageBlock>();
  /** The block's place among all blocks of the page: several widgets need containers of their own. */
  readonly index = input(0);
  protected readonly $containerId = computed(() => `main-page-block-widget${this.index()}`);
  /** What the widget took last time: kept free, so that its coming moves nothing that somebody reads. */
  protected readonly $keptHeight = signal(0);
  private readonly place = viewChild.required<ElementRef<HTMLElement>>('place');
  private readonly widgetService = inject(WidgetService);
  private readonly storageService = inject(StorageService);
  private readonly destroyRef = inject(DestroyRef);

  ngOnInit(): void {
    this.widgetService.callEmbed.next([this.hash, this.$containerId()]);
    void this.keepPlace();
  }

  ngOnDestroy(): void {
    this.widgetService.close(this.hash, null);
  }

  private get hash(): string {
    return this.block().widget_hash ?? '';
  }

  private async keepPlace(): Promise<void> {
    const key = `widgetHeight_${this.hash}`;
    const timer = setTimeout(() => {
      const widget = this.place().nativeElement.firstElementChild;
      void this.storageService.set(key, widget?.clientHeight ?? 0);
      this.$keptHeight.set(0);
    }, PATIENCE_MS);
    this.destroyRef.onDestroy(() => clearTimeout(timer));
    this.$keptHeight.set(Number((await this.storageService.get(key)).value));
  }
}
