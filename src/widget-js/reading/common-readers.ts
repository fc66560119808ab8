/*
 * Holds the readers that several kinds of element share, and `element`, which joins the common
 * members with those of one kind. Some exports are finished readers, such as `alignment`; others,
 * such as `font` and `words`, are plain maps of readers to be spread into a larger record.
 * Functions such as `border` and `size` take the usual values and return a reader. No state is
 * kept, so one reader can serve many elements.
 */
import type { HoverAction } from '../records/actions';
import type { AnimationSettings } from '../records/animation';
import type { Border, Icon, Size, TextStyle, Tooltip, WidgetElementProps } from '../records/element-props';
import {
  type Reader,
  type Readers,
  untouched,
  faces,
  flag,
  isUnset,
  membersOf,
  number,
  optional,
  record,
  text,
  time,
} from './readers';

export const INK = '#222222';
export const CLEAR = 'transparent';

/**
 * The usual side holds for width and height separately: with `size(100)`, a saved width of 40
 * alone gives 40 by 100.
 */
export const size = (side = 0) => record<Size>({ width: number(side), height: number(side) });
const place = record<{ left: number; top: number }>({ left: number(), top: number() });
/**
 * Size and colour are filled in separately, so `border(0)` with only a size of 2 saved gives a
 * line of 2 in #cccccc.
 */
export const border = (usual: number, color = '#cccccc') =>
  record<Border>({ size: number(usual), color: text(color) });
export const alignment = record<{ horizontal: string; vertical: string }>({
  horizontal: text('center'),
  vertical: text('center'),
});

/**
 * The usual appearance is an argument because an empty one differs from `none`: elements use the
 * empty one. Times pass through `time`, so a negative delay becomes 0.
 */
const motion = (usual: AnimationSettings['appearance']) =>
  record<AnimationSettings>({
    appearance: text(usual),
    appearanceDuration: time,
    appearanceDelay: time,
    disappearance: text('none'),
    disappearanceDuration: time,
    disappearanceDelay: time,
  });
export const animation = motion('none');

/**
 * With no family saved, `faces` gives "Open Sans", system-ui, sans-serif, with quotes around the
 * first only.
 */
export const font: Readers<TextStyle> = {
  fontFamily: faces('Open Sans'),
  fontSize: number(16),
  fontWeight: text('normal'),
};
export const words = {
  ...font,
  textColor: text(INK),
  backgroundColor: text(CLEAR),
  textAlign: text('left'),
};

export const icon: Reader<Icon | undefined> = (saved) => {
  const { class: sign, position } = membersOf(saved);
  // Without a sign there is no icon, whatever the position. Any position other than `none` and
  // `right`, also a missing one, counts as left.
  if (isUnset(sign) || position === 'none') return undefined;
  return { class: text()(sign), position: position === 'right' ? 'right' : 'left' };
};

export const hoverAction = record<HoverAction>({
  type: text('page'),
  endpoint: text(),
  widgetHash: text(),
  pageId: text(),
});

/**
 * These are the fallbacks for all kinds; a reader of the same name given to `element` replaces the
 * one here. `defaultValue` stays as saved unless a kind reads it in its own way.
 */
const common: Readers<WidgetElementProps> = {
  id: text(),
  elementType: text(),
  elementSubtype: optional(text()),
  pageId: text(),
  name: text(),
  type: text(),
  label: text(),
  required: record<WidgetElementProps['required']>({ use: flag(), message: text('Заполните это поле') }),
  invalidBorder: border(1, 'rgba(255, 0, 0, 1)'),
  size: size(),
  position: place,
  corners: record<WidgetElementProps['corners']>({
    topLeft: number(),
    topRight: number(),
    bottomRight: number(),
    bottomLeft: number(),
  }),
  boxShadow: optional(
    record<NonNullable<WidgetElementProps['boxShadow']>>({
      offsetX: number(),
      offsetY: number(),
      blurRadius: number(),
      spreadRadius: number(),
      color: text('rgba(0, 0, 0, 0.2)'),
    }),
  ),
  animation: motion(''),
  tooltip: optional(
    record<Tooltip>({
      useAsTooltip: flag(),
      elementId: text(),
      position: text(),
      manuallyPosition: flag(),
      manuallyPositionValues: place,
    }),
  ),
  zIndex: number(),
  hidden: flag(),
  visibility: text('visible'),
  defaultValue: untouched,
  // Blanks around the id are cut: " 12 " gives "12", and blanks alone give the same as no source.
  sourceElementId: (saved) => text()(saved).trim(),
  elementActionHover: hoverAction,
};

/** What only this kind has, or means in a way of its own. */
type OwnReaders<Props extends WidgetElementProps> = {
  /**
   * Makes the compiler demand a reader for members that the common ones lack, or whose common type
   * doesn't fit. `defaultValue` is unknown in common, so a kind that declares it as a string has
   * to bring its own reader. Through `-?` this holds for optional members too. The element type
   * and subtype are left out, as `common` reads them for all kinds.
   */
  [
    Name in keyof Props as Name extends 'elementType' | 'elementSubtype'
      ? never
      : Name extends keyof WidgetElementProps
        ? WidgetElementProps[Name] extends Props[Name]
          ? never
          : Name
        : Name
  ]-?: Reader<Props[Name]>;
};

/** Reads all that an element of one kind has. */
export const element = <Props extends WidgetElementProps>(
  own: OwnReaders<Props> & Partial<Readers<Props>>,
): Reader<Props> => record({ ...common, ...own } as unknown as Readers<Props>);
