import type { TimerTimestampType } from '../enums/timer';
import type { ButtonAction, CancelAction, HoverAction, TimerEndAction } from './actions';
import type { Border, Icon, TextStyle, WidgetElementProps } from './element-props';

export interface ButtonState {
  textColor: string;
  backgroundColor: string;
  border: Border;
  /** Stands in place of caption and icon. */
  imageUrl: string;
  backgroundSize: string;
  backgroundPosition: { horizontal: string; vertical: string };
}

export interface ButtonStates {
  normal: ButtonState;
  hover: ButtonState;
  active: ButtonState;
}

export interface ButtonLookProps extends WidgetElementProps, TextStyle {
  title: string;
  icon?: Icon;
  states: ButtonStates;
  /** One of the stylesheet's own movements, such as "hZoom". */
  hoverAnimation: { type: string; duration: number };
}

export interface ButtonProps extends ButtonLookProps {
  elementType: 'button';
  buttonAction: ButtonAction;
  buttonActionHover: HoverAction;
  /** "submit" sends what was filled in as soon as the button's page is shown. */
  buttonActionShow: { type: string };
}

/** Makes a customer a member of the loyalty programme. */
export interface ZkButtonProps extends ButtonLookProps {
  elementType: 'zkButton';
  buyerGroup: { id?: string };
  registrationChannel: { id?: string };
  /** What follows for whoever has just become a member. */
  zkButtonActionRegistered?: ButtonAction;
  /** What follows for whoever was one already. */
  zkButtonActionExists?: ButtonAction;
}

export interface CancelProps extends WidgetElementProps {
  elementType: 'close';
  /** A sign of the engine's icon font, such as "02-cancel". */
  icon: string;
  iconColor: string;
  iconSize: number;
  backgroundColor: string;
  cancelAction: CancelAction;
}

export interface TimerTimestamp {
  type: TimerTimestampType;
  /** A moment in milliseconds, or one whose time of day is how long the timer runs. */
  value: number;
}

export interface TimerProps extends WidgetElementProps, TextStyle {
  elementType: 'timer';
  border: Border;
  textColor: string;
  backgroundColor: string;
  timestamp: TimerTimestamp;
  actionOnEnd: TimerEndAction;
}
