import { Component, OnDestroy, OnInit, computed, inject, input } from '@angular/core';
import { WidgetService } from '../../../core/marketing/widget.service';
import type { MainPageBlock } from '../../../state/main-page/main-page.records';

/** A place for a marketing widget, which the widget engine fills. */
@Component({
  selector: 'main-page-block-widget',
  template: `<div class="main-page-block-widget" [id]="$containerId()"></div>`,
  styles: ':host { display: block }',
})
export class MainPageBlockWidgetComponent implements OnInit, OnDestroy {
  readonly block = input.required<MainPageBlock>();
  /** The block's place among all blocks of the page: several widgets need containers of their own. */
  readonly index = input(0);
  protected readonly $containerId = computed(() => `main-page-block-widget${this.index()}`);
  private readonly widgets = inject(WidgetService);

  ngOnInit(): void {
    this.widgets.callEmbed.next([this.hash, this.$containerId()]);
  }

  ngOnDestroy(): void {
    this.widgets.close(this.hash, null);
  }

  private get hash(): string {
    return this.block().widget_hash ?? '';
  }
}
