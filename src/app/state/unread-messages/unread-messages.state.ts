import { action, on, state } from '../store/define-state';

export const SetNumOfUnreadMessages = action<{ num: number }>('[UnreadMessages] Set NumOfUnreadMessages');

export const UnreadMessagesState = state('UnreadMessagesState', { numOfUnreadMessages: 0 }, [
  on(SetNumOfUnreadMessages, (record, { num }) => ({ ...record, numOfUnreadMessages: num })),
]);
