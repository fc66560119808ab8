/*
 * Keeps the order's comment beside a flag, and replaces one without touching the other.
 */
import { action, on, state } from '../../core/store/define-state';

/**
 * Serves as the start value and as the result of Reset, so the two stay alike when a field is
 * added.
 */
const defaults = { comment: '', requiredComment: false };

export const SetComment = action<{ comment: string }>('[OrderComment] Set Comment');
export const SetRequiredComment = action<{ requiredComment: boolean }>('[OrderComment] Set Required Comment');
export const Reset = action('[OrderComment] Reset');

export const OrderCommentState = state('OrderCommentState', defaults, [
  on(SetComment, (record, { comment }) => ({ ...record, comment })),
  on(SetRequiredComment, (record, { requiredComment }) => ({ ...record, requiredComment })),
  on(Reset, () => defaults),
]);
