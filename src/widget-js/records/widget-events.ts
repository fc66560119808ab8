import type { ButtonAction, CancelAction, HoverAction, TimerEndAction } from './actions';
import type { ZkButtonProps } from './action-props';

export type WidgetValue = string | number | boolean | string[];

/** One value that a customer has given, or one tap. */
export interface WidgetDataEntry {
  /** "tavik_" and the element's id. */
  id: string;
  /** The name under which marketing knows the value, or the kind of what was tapped. */
  type: string;
  value: WidgetValue;
  /** What else belongs to the value, for elements that take it over. */
  meta?: object;
}

export interface PageToggle {
  pageId: string;
  visible: boolean;
}

/** What goes along with each event that pages and widget raise for one another. */
export interface WidgetEvents {
  dataChange: WidgetDataEntry;
  buttonClick: ButtonAction;
  zkButtonClick: ZkButtonProps;
  cancelClick: CancelAction;
  timerEnd: TimerEndAction & { elementPageId: string };
  elementHover: HoverAction;
  extraDataChange: WidgetDataEntry;
  buttonClickLog: WidgetDataEntry;
  togglePage: PageToggle;
  pageShowed: PageToggle;
}

/** What marketing is told besides the event's name. */
export type EventFields = Record<string, unknown>;
