export const TimerTimestampType = {
  /** At a fixed moment, the same for everybody. */
  IN_TIME: 'inTime',
  /** So long after its page was first seen. */
  FOR_A_WHILE: 'forAWhile',
} as const;
export type TimerTimestampType = (typeof TimerTimestampType)[keyof typeof TimerTimestampType];

export const TimerActionType = { CANCEL: 'cancel', NEXT: 'next', PAGE: 'page' } as const;
export type TimerActionType = (typeof TimerActionType)[keyof typeof TimerActionType];
