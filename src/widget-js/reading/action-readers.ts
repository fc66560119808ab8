/*
 * Turns what a form has saved for buttons, close signs and timers into props with usual values
 * where members are missing. Small readers for actions, button states and moments are put together
 * by `element`, which adds the members that all elements share. `actionReaders` keeps the results
 * by element type, and `readElement` looks them up there. Nothing is changed while reading; order
 * counts only within a button's states, where the normal one has to be read before the others can
 * fall back on it.
 */
import { TimerTimestampType } from '../enums/timer';
import { WidgetElementType as Type } from '../enums/widget-element-type';
import type {
  ButtonLookProps,
  ButtonProps,
  ButtonState,
  ButtonStates,
  CancelProps,
  TimerProps,
  TimerTimestamp,
  ZkButtonProps,
} from '../records/action-props';
import type { ButtonAction, CancelAction, TimerEndAction } from '../records/actions';
import { CLEAR, INK, alignment, border, element, font, hoverAction, icon, words } from './common-readers';
import {
  type Reader,
  untouched,
  flag,
  isUnset,
  list,
  membersOf,
  number,
  optional,
  record,
  text,
} from './readers';

/**
 * Nothing saved still gives a whole action: type `cancel`, no pages, `closeAfter` 0. Where a
 * missing action must stay missing, the reader is wrapped in `optional`.
 */
const buttonAction = record<ButtonAction>({
  type: text('cancel'),
  pageId: text(),
  widgetHash: text(),
  pages: list(text()),
  closeAfter: number(),
  link: text(),
});
const cancelAction = record<CancelAction>({ type: text('cancel'), next: text(), closeAfter: number() });
const timerEndAction = record<TimerEndAction>({
  type: text('cancel'),
  widgetHash: text(),
  pageId: text(),
  needTrack: flag(),
});

/**
 * The usual values are an argument, so that one state can fall back on another member by member.
 */
const buttonState = (usual: ButtonState) =>
  record<ButtonState>({
    textColor: text(usual.textColor),
    backgroundColor: text(usual.backgroundColor),
    border: border(usual.border.size, usual.border.color),
    imageUrl: text(usual.imageUrl),
    backgroundSize: text(usual.backgroundSize),
    backgroundPosition: alignment,
  });

/**
 * Reading an empty record yields the usual values themselves, in the shape that a state has after
 * reading.
 */
const bare = buttonState({
  textColor: INK,
  backgroundColor: CLEAR,
  border: { size: 0, color: CLEAR },
  imageUrl: '',
  backgroundSize: 'cover',
  backgroundPosition: { horizontal: 'center', vertical: 'center' },
})({});
const dark: ButtonState = { ...bare, textColor: '#ffffff', backgroundColor: INK };

/** A state that wasn't drawn looks like the normal one. */
const buttonStates: Reader<ButtonStates> = (saved) => {
  const { normal: drawn, hover, active } = membersOf(saved);
  // Only a normal state with nothing set becomes the dark one. If just a text colour is saved, the
  // background comes from `bare` and is transparent, not INK.
  const normal = isUnset(drawn) ? dark : buttonState(bare)(drawn);
  // Both fall back on the normal state as read, not as saved. A hover state with only a background
  // keeps normal's text colour and border.
  return { normal, hover: buttonState(normal)(hover), active: buttonState(normal)(active) };
};

/** Older widgets name three colours for each state, and one picture for all. */
function readOldStates(saved: unknown): ButtonStates {
  const { colors, imageUrl, backgroundSize, backgroundPosition } = membersOf(saved);
  const read = (state: unknown) => {
    const { text: textColor, background: backgroundColor, border: color } = membersOf(state);
    // The size of 1 counts as set, so an old state is never unset as a whole and `dark` isn't used
    // for it. A normal state without a border colour gets a transparent line.
    const line = { size: 1, color };
    return { textColor, backgroundColor, border: line, imageUrl, backgroundSize, backgroundPosition };
  };
  const { normal, hover, active } = membersOf(colors);
  return buttonStates({ normal: read(normal), hover: read(hover), active: read(active) });
}

const buttonLook = {
  ...font,
  title: text(),
  icon,
  states: buttonStates,
  hoverAnimation: record<ButtonLookProps['hoverAnimation']>({ type: text('none'), duration: number() }),
};

const button: Reader<ButtonProps> = (saved) => {
  const { states, colors } = membersOf(saved);
  // `record` hands a reader only the member of its own name, but the old form lies beside
  // `states`. The closure therefore passes on the whole `saved`. Where both forms are set,
  // `states` wins.
  return element<ButtonProps>({
    ...buttonLook,
    states: isUnset(states) && !isUnset(colors) ? () => readOldStates(saved) : buttonStates,
    buttonAction,
    buttonActionHover: hoverAction,
    buttonActionShow: record<ButtonProps['buttonActionShow']>({ type: text() }),
  })(saved);
};

/** A number, the same in words, or a date. */
const moment: Reader<number> = (saved) => {
  const words = text()(saved);
  // Digits have to become a number first, because `Date` takes a text for a written date:
  // "1700000000000" is read as milliseconds. A text that is no date, or none at all, gives NaN.
  return new Date(/^\d+$/.test(words) ? Number(words) : words).getTime();
};
export const timestamp = record<TimerTimestamp>({ type: text(TimerTimestampType.IN_TIME), value: moment });

/** What sets something going. */
export const actionReaders = {
  [Type.BUTTON]: button,
  [Type.ZK_BUTTON]: element<ZkButtonProps>({
    ...buttonLook,
    buyerGroup: record<ZkButtonProps['buyerGroup']>({ id: untouched }),
    registrationChannel: record<ZkButtonProps['registrationChannel']>({ id: untouched }),
    zkButtonActionRegistered: optional(buttonAction),
    zkButtonActionExists: optional(buttonAction),
  }),
  [Type.CLOSE]: element<CancelProps>({
    icon: text('02-cancel'),
    iconColor: text(INK),
    iconSize: number(16),
    backgroundColor: text(CLEAR),
    cancelAction,
  }),
  [Type.TIMER]: element<TimerProps>({
    ...words,
    border: border(0),
    timestamp,
    actionOnEnd: timerEndAction,
  }),
};
