/*
 * Shows the card component that BrandCardService holds in $card, or a skeleton while there is
 * none. New data runs the effect that calls load(), and a failed load puts the default card into
 * the same signal. Block and data reach the card through the outlet's inputs, while the margins
 * come from the style state as inline CSS.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, computed, effect, inject, input } from '@angular/core';
import { toSignal } from '@angular/core/rxjs-interop';
import { InlineStyleComponentBase } from '../core/style/inline-style-component.base';
import type { StyleSettings } from '../core/style/style-settings';
import { StyleStateService } from '../core/style/style-state.service';
import type { MainPageBlock, MainPageData } from '../state/main-page/main-page.records';
import { BrandCardService } from './brand-card.service';
import { DefaultCardBlock } from './default-card/default-card.block';

/** The customer's loyalty card as his organisation draws it. */
@Component({
  selector: 'main-page-block-card',
  imports: [NgComponentOutlet],
  template: `
    <div>
      @if ($card(); as card) {
        <ng-container [ngComponentOutlet]="card" [ngComponentOutletInputs]="$inputs()" />
      } @else {
        <span class="skeleton"></span>
      }
    </div>
  `,
  styles: `
    :host {
      display: block;
    }

    .skeleton {
      height: 150px;
      border-radius: var(--radius-16);
    }
  `,
})
export class MainPageBlockCard extends InlineStyleComponentBase {
  readonly block = input.required<MainPageBlock>();
  readonly data = input.required<MainPageData>();
  /**
   * With requireSync, styleState$ must emit at the moment of subscription, or toSignal throws.
   */
  private readonly $style = toSignal(inject(StyleStateService).styleState$, { requireSync: true });
  readonly $inlineCss = computed(() => outerMargin(this.$style()));

  private readonly brandCardService = inject(BrandCardService);
  protected readonly $card = this.brandCardService.$card;
  /**
   * The outlet sets these by name, so a card component has to declare inputs called block and
   * data.
   */
  protected readonly $inputs = computed(() => ({ block: this.block(), data: this.data() }));

  constructor() {
    super();
    effect(() => {
      // Read to run again with new data: the organisation may be another one.
      this.data();
      this.brandCardService.load().catch((error: unknown) => {
        console.error('[MainPageBlockCard]', error);
        // The signal belongs to the service, so its other readers get the default card too.
        this.$card.set(DefaultCardBlock);
      });
    });
  }
}

function outerMargin({ blockBalanceHorizontalMargin: horizontal, ...style }: StyleSettings): string {
  // Round corners would cut a card that reaches the screen's edges; one made of several boxes keeps off them.
  const corners = horizontal ? '' : '--card-radius: 0px; --card-edge: var(--space-16);';
  // Vertical 8 and horizontal 0 give "margin: 8px 0px" with both card variables; horizontal 16
  // leaves the variables out.
  return `.element { margin: ${style.blockBalanceVerticalMargin}px ${horizontal}px; ${corners} }`;
}
