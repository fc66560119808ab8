/*
 * Gives a button the margin of the balance card as inline CSS. The margin comes from the shared
 * style state, except for one organisation flag that has a fixed value of its own.
 */
import { Directive, inject, signal } from '@angular/core';
import { OrgService } from '../../../core/org/org.service';
import { InlineStyleComponentBase } from '../../../core/style/inline-style-component.base';
import { StyleStateService } from '../../../core/style/style-state.service';

/** Lines a button up with the balance card under it. */
@Directive()
export abstract class BalanceButtonStyleBase extends InlineStyleComponentBase {
  /**
   * Worked out once, during construction, which is also what allows margin to call inject. Styles
   * set later don't change it.
   */
  readonly $inlineCss = signal(`.element { margin: ${this.margin()}; }`);

  private margin(): string {
    if (inject(OrgService).isKetto) return '0 10px 10px';
    const { blockBalanceVerticalMargin, blockBalanceHorizontalMargin } =
      inject(StyleStateService).getStyleStateInstance();
    return `${blockBalanceVerticalMargin}px ${blockBalanceHorizontalMargin}px`;
  }
}
