/*
 * Offers the two kinds of history as a pair of buttons and reports which one was clicked. It keeps
 * no choice of its own: the pressed button follows `displayType`, so the parent has to pass the
 * new value back before the switch moves.
 */
import { Component, computed, inject, input, output } from '@angular/core';
import { OrgService } from '../../core/org/org.service';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { BlockHistoryVariant, HistoryDisplayType } from '../history-display';

const all = { type: HistoryDisplayType.ALL, textKey: 'profile.orderHistory.allOrders' };
const mobile = { type: HistoryDisplayType.MOBILE, textKey: 'profile.orderHistory.mobileApp' };

/** The switch between the orders of the app and all purchases. On a page of its own it stays while the list scrolls. */
@Component({
  selector: 'app-button-change-history-type',
  imports: [VarTextPipe],
  template: `
    <div class="segments" role="group" aria-label="Покупки">
      @for (option of $options(); track option.type) {
        <button
          type="button"
          [attr.aria-pressed]="option.type === displayType()"
          (click)="changeDisplayTypeEvent.emit(option.type)"
        >
          {{ option.textKey | var_text }}
        </button>
      }
    </div>
  `,
  styleUrl: './button-change-history-type.component.scss',
  host: { '[class.block-fixed]': 'variant() === "page"' },
})
export class ButtonChangeHistoryTypeComponent {
  readonly variant = input<BlockHistoryVariant>(BlockHistoryVariant.PAGE);
  /**
   * With null, as before a kind has been chosen, neither button is pressed.
   */
  readonly displayType = input<HistoryDisplayType | null>(HistoryDisplayType.MOBILE);
  readonly changeDisplayTypeEvent = output<HistoryDisplayType>();

  private readonly orgService = inject(OrgService);
  /**
   * Only the order of the buttons depends on brand and place; the types they emit stay the same.
   * Gantermolo's profile puts the app's orders first, every other combination puts all purchases
   * first.
   */
  protected readonly $options = computed(() =>
    this.orgService.isGantermolo && this.variant() === BlockHistoryVariant.PROFILE
      ? [mobile, all]
      : [all, mobile],
  );
}
