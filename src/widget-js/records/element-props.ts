import type { WidgetElementType } from '../enums/widget-element-type';
import type { HoverAction } from './actions';
import type { AnimationSettings } from './animation';

export interface Size {
  width: number;
  height: number;
}

export interface Border {
  size: number;
  color: string;
}

export interface TextStyle {
  /** The engine's own faces have a name for each weight, such as "Open Sans Bold". */
  fontFamily: string;
  fontSize: number;
  fontWeight: string;
}

/** A sign of the engine's icon font beside a text. */
export interface Icon {
  /** "tavik-" and the sign's name. */
  class: string;
  position: 'left' | 'right';
}

export interface Tooltip {
  useAsTooltip: boolean;
  /** What it explains. */
  elementId: string;
  position: 'left' | 'right' | 'top' | 'bottom';
  manuallyPosition: boolean;
  manuallyPositionValues: { top: number; left: number };
}

/** What all elements of a widget have. Lengths are in pixels of the drawing, before it is scaled. */
export interface WidgetElementProps {
  /** Digits, unique within the widget. */
  id: string;
  elementType: WidgetElementType;
  elementSubtype?: string;
  pageId: string;
  /** What marketing knows the value by; `InputElementName` lists the usual ones. */
  name: string;
  type: string;
  /** What a tap on the element is reported as. */
  label: string;
  required: { use: boolean; message: string };
  /** Of an input whose value can't be taken as it stands. */
  invalidBorder: Border;
  size: Size;
  position: { left: number; top: number };
  corners: { topLeft: number; topRight: number; bottomRight: number; bottomLeft: number };
  boxShadow?: {
    offsetX: number;
    offsetY: number;
    blurRadius: number;
    spreadRadius: number;
    color: string;
  };
  /** Counts where the page moves element by element. */
  animation: AnimationSettings;
  tooltip?: Tooltip;
  zIndex: number;
  hidden: boolean;
  visibility: 'visible' | 'hidden';
  defaultValue?: unknown;
  /** The element whose value this one begins with. */
  sourceElementId: string;
  elementActionHover: HoverAction;
}
