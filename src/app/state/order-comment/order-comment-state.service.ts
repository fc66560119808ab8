/*
 * Gives the app one injectable place to read the order's comment and its requiredComment flag, and
 * turns changes to them into actions for OrderCommentState.
 */
import { Injectable } from '@angular/core';
import { stateFacade } from '../../core/store/state-facade';
import { OrderCommentState, Reset, SetComment, SetRequiredComment } from './order-comment.state';

@Injectable({ providedIn: 'root' })
export class OrderCommentStateService extends stateFacade(OrderCommentState, 'comment', 'requiredComment') {
  readonly setComment = this.setter(SetComment, 'comment');
  readonly setRequiredComment = this.setter(SetRequiredComment, 'requiredComment');

  reset(): void {
    this.store.dispatch(Reset());
  }
}
