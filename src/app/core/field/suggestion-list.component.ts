import {
  Component,
  ElementRef,
  afterRenderEffect,
  computed,
  inject,
  input,
  linkedSignal,
  output,
} from '@angular/core';

/**
 * Suggestions that are drawn at once, and again whenever the customer nears their end: some towns have thousands of
 * streets.
 */
const DRAWN_AT_ONCE = 30;

/** What a field suggests while the customer types. Stands in one element with it, and below it. */
@Component({
  selector: 'app-suggestion-list',
  template: `
    <ul #list (scroll)="drawMore(list)">
      @for (item of $drawnItems(); track item) {
        <li>
          <button type="button" (click)="chooseEvent.emit(item)">{{ item.name }}</button>
        </li>
      }
    </ul>
  `,
  styles: `
    ul {
      /* Five entries and a half, which tells that there are more. */
      max-height: 264px;
      margin-top: var(--space-8);
      overflow: hidden auto;
      overscroll-behavior: contain;
      border-radius: var(--radius-16);
      background: var(--color-fill);
    }

    button {
      width: 100%;
      min-height: 48px;
      padding: var(--space-8) var(--space-16);
      font-size: var(--text-l);
      text-align: start;
      overflow-wrap: anywhere;

      &:active {
        background: var(--color-fill);
      }
    }
  `,
})
export class SuggestionListComponent<Item extends { name: string }> {
  readonly items = input.required<readonly Item[]>();
  readonly chooseEvent = output<Item>();

  private readonly $drawnCount = linkedSignal({ source: this.items, computation: () => DRAWN_AT_ONCE });
  protected readonly $drawnItems = computed(() => this.items().slice(0, this.$drawnCount()));

  constructor() {
    const host = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // The keyboard leaves little room below the field.
    afterRenderEffect(() => {
      const hasItems = this.items().length > 0;
      if (hasItems) host.parentElement?.scrollIntoView({ block: 'nearest', behavior: 'smooth' });
    });
  }

  protected drawMore({ scrollHeight, scrollTop, clientHeight }: HTMLElement): void {
    const isNearEnd = scrollHeight - scrollTop < 3 * clientHeight;
    if (isNearEnd) this.$drawnCount.update((count) => count + DRAWN_AT_ONCE);
  }
}
