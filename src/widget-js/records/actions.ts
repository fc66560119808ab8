import type { TimerActionType } from '../enums/timer';

/** What a tap on a button does. */
export interface ButtonAction {
  type: 'submit' | 'submitAndPage' | 'gamificationPage' | 'link' | 'next' | 'cancel' | 'page' | 'randomPage';
  /** The page to go to, or the one at which the next widget begins. */
  pageId: string;
  /** The widget that takes the place of this one. */
  widgetHash: string;
  /** One of these is drawn by lot. */
  pages: string[];
  /** Seconds after which the widget closes by itself; never, with 0. */
  closeAfter: number;
  /** May hold what was filled in: {{N}} stands for the value of element N. */
  link: string;
}

export interface CancelAction {
  /** Closes the widget, unless it says otherwise. */
  type: 'cancel' | 'next' | 'page';
  /** The widget or the page to go to. */
  next: string;
  closeAfter: number;
}

export interface TimerEndAction {
  type: TimerActionType;
  widgetHash: string;
  pageId: string;
  /** Whether marketing hears of the end. */
  needTrack: boolean;
}

export interface HoverAction {
  type: 'page' | 'next';
  /** Without it, nothing happens. For "page", the page to go to. */
  endpoint: string;
  widgetHash: string;
  pageId: string;
}
