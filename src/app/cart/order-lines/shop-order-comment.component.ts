/*
 * Renders the free-text comment field of an order and keeps the order comment state in step with
 * it. Each input event runs through validateMaxLength into setComment, and the [value] binding
 * shows what the state holds. An effect copies whether a table number is asked into the state's
 * required flag. The error text hangs on the errorComment input alone, so the parent decides when
 * to complain.
 */
import { Component, effect, inject, input, untracked } from '@angular/core';
import { FieldComponent } from '../../core/field/field.component';
import { VarTextPipe } from '../../core/texts/var-text.pipe';
import { OrderCommentStateService } from '../../state/order-comment/order-comment-state.service';
import { OrderParamsAndPageService } from './order-params-and-page.service';
import { ScrollToInputDirective } from './scroll-to-input.directive';

const MAX_LENGTH = 500;

/** What the kitchen or the courier should know. */
@Component({
  selector: 'app-shop-order-comment',
  imports: [FieldComponent, ScrollToInputDirective, VarTextPipe],
  template: `
    <app-field
      [label]="title() ?? ''"
      [isRequired]="orderCommentStateService.requiredComment"
      [error]="errorComment() ? ('modal.orderParams.alert.tableNumber' | var_text) : ''"
    >
      <textarea
        #comment
        scrollToInput
        rows="3"
        maxlength="${MAX_LENGTH}"
        [placeholder]="orderParamsAndPageService.getCommentAreaName('placeholder')"
        [value]="orderCommentStateService.comment"
        (input)="validateMaxLength(comment)"
      ></textarea>
    </app-field>
  `,
})
export class ShopOrderCommentComponent {
  readonly title = input<string | null>(null);
  readonly errorComment = input(false);

  protected readonly orderParamsAndPageService = inject(OrderParamsAndPageService);
  protected readonly orderCommentStateService = inject(OrderCommentStateService);

  constructor() {
    effect(() => {
      const isRequired = this.orderParamsAndPageService.isTableNumberAsked;
      // Read untracked, so that the effect does not depend on the flag that it writes itself; the
      // comparison spares a write that would change nothing.
      if (untracked(() => this.orderCommentStateService.requiredComment) !== isRequired)
        this.orderCommentStateService.setRequiredComment(isRequired);
    });
  }

  /** Some keyboards write past the field's own limit. */
  protected validateMaxLength(field: HTMLTextAreaElement): void {
    // 503 characters are cut to the first 500, in the field and so in the state too; exactly 500
    // pass untouched.
    if (field.value.length > MAX_LENGTH) field.value = field.value.slice(0, MAX_LENGTH);
    this.orderCommentStateService.setComment(field.value);
  }
}
