import { action, on, state } from '../../core/store/define-state';

export interface UnreadMessagesStateRecord {
  /** Not set when the backend did not tell. */
  numOfUnreadMessages?: number;
}

export const SetNumOfUnreadMessages = action<{ num?: number }>('[UnreadMessages] Set NumOfUnreadMessages');

export const UnreadMessagesState = state<UnreadMessagesStateRecord>(
  'UnreadMessagesState',
  { numOfUnreadMessages: 0 },
  [on(SetNumOfUnreadMessages, (record, { num }) => ({ ...record, numOfUnreadMessages: num }))],
);
