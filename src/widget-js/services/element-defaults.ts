/*
 * Builds the full set of usual values for a kind of element, in layers: small shared pieces go
 * into the entry of each kind, and elementDefaults lays that entry over what all kinds have in
 * common. The table must name every kind to compile, but its entries are typed merely as objects,
 * so a misspelt property in one goes unnoticed. Nested objects are shared between kinds and calls,
 * so whoever receives them must copy before changing anything.
 */
import { WidgetElementType as Type } from '../enums/widget-element-type';
import type { ButtonStates } from '../records/action-props';
import type { AnimationSettings } from '../records/animation';
import type { WidgetElementProps } from '../records/element-props';

/**
 * "none" is no movement to animate, so it skips delay and keyframes. It is still a name that isn't
 * empty, and by that an element being shown gets display "block".
 */
export const noAnimation: AnimationSettings = {
  appearance: 'none',
  appearanceDuration: 0,
  appearanceDelay: 0,
  disappearance: 'none',
  disappearanceDuration: 0,
  disappearanceDelay: 0,
};

/**
 * Leaves out id, elementType and pageId, for which no usual value could be right.
 */
const common: Omit<WidgetElementProps, 'id' | 'elementType' | 'pageId'> = {
  name: '',
  type: '',
  label: '',
  required: { use: false, message: 'Заполните это поле' },
  size: { width: 0, height: 0 },
  position: { left: 0, top: 0 },
  corners: { topLeft: 0, topRight: 0, bottomRight: 0, bottomLeft: 0 },
  animation: noAnimation,
  hidden: false,
  visibility: 'visible',
  sourceElementId: '',
};

/**
 * The size is a number without a unit, because fontStyle adds the px.
 */
const font = { fontFamily: 'Open Sans', fontSize: 16, fontWeight: 'normal' };
const ink = '#222222';
const line = { size: 1, color: '#cccccc' };
/**
 * A border of no width rather than none at all, so that borderStyle still has an object to read:
 * it gives "0px solid transparent".
 */
const noLine = { size: 0, color: 'transparent' };
const center = { horizontal: 'center', vertical: 'center' };
const invalidBorder = { size: 1, color: 'rgba(255, 0, 0, 1)' };
/**
 * Shared by radio buttons, single checkboxes and groups of them.
 */
const box = { color: '#555555', backgroundColor: '#ffffff', checkedColor: ink };
const text = { ...font, textColor: ink, backgroundColor: 'transparent', textAlign: 'left' };

/**
 * Starts from the look of plain text and adds what an entry field needs; the kinds below spread it
 * and add their own.
 */
const field = {
  ...text,
  border: line,
  invalidBorder,
  placeholder: '',
  placeholderColor: '#757575',
  paddingsProps: { top: 2, right: 2, bottom: 2, left: 2 },
};

/**
 * The border's size is a text with its unit here, unlike the number in the other borders, so it
 * doesn't fit borderStyle, which would add a second px.
 */
const state = { textColor: '#ffffff', backgroundColor: ink, border: { size: '0px', color: 'transparent' } };
/**
 * All three are one and the same object, so a button looks alike in each state until its record
 * says otherwise.
 */
const states: ButtonStates = { normal: state, hover: state, active: state };
const button = { ...font, title: '', states, hoverAnimation: { type: 'none', duration: 0 } };

const filePart = { ...font, text: '', textColor: ink, backgroundColor: 'transparent' };
/**
 * In fillMissing a given list replaces an empty one like this whole, and its entries are not
 * filled in.
 */
const select = { options: [], multiOptions: false };

/** What each kind of element has unless its record says otherwise: no element needs to look for what is missing. */
const ofKind: Record<Type, object> = {
  [Type.TEXT_INPUT]: field,
  [Type.EMAIL_INPUT]: field,
  [Type.NUM_INPUT]: field,
  [Type.TEXT_AREA]: { ...field, color: ink },
  [Type.HIDDEN_INPUT]: { hiddenInput: '' },
  [Type.PHONE_INPUT]: {
    ...field,
    maskColor: field.placeholderColor,
    mask: { value: 'RU', code: '+7', label: 'Россия' },
  },
  [Type.DATEPICKER]: { ...field, defaultValue: '' },
  [Type.TIMEPICKER]: { ...field, defaultValue: '' },
  [Type.MULTISELECT]: { ...text, border: line, select, defaultValue: [] },
  [Type.IMG_MULTISELECT]: {
    invalidBorder,
    select: { ...select, imgBlockSize: { width: 100, height: 100 }, imgPosition: center, imgSize: 'cover' },
  },
  [Type.RADIO_BTN]: {
    ...text,
    invalidBorder,
    radio: { ...box, availableBtns: [], flexDirection: 'column', spaceBetweenBtn: 8, size: 20 },
  },
  [Type.CHECKBOX]: {
    invalidBorder,
    checkbox: { ...box, size: 20, checked: false },
    subordinateElementsIds: [],
    group: {
      ...box,
      ...font,
      items: [],
      flexDirection: 'column',
      spaceBetweenBtn: 8,
      checkboxSize: 20,
      textColor: ink,
    },
  },
  [Type.STAR_RATING]: {
    starsCount: 5,
    fontSize: 40,
    activeStarColor: '#ffb400',
    unActiveStarColor: '#d3d3d3',
    border: noLine,
    backgroundColor: 'transparent',
    starActions: [],
  },
  [Type.FILE_INPUT]: {
    border: line,
    invalidBorder,
    file: { formats: [], button: filePart, hint: filePart, fileCnt: 'one' },
  },
  [Type.LOGO]: { logo: { url: '', enabled: false } },
  [Type.RECTANGLE]: {
    imageUrl: '',
    backgroundColor: 'transparent',
    backgroundSize: 'cover',
    backgroundPosition: center,
    rotation: 0,
  },
  [Type.ARBITRARY_TEXT]: {
    ...text,
    textContent: '',
    whiteSpace: 'pre-wrap',
    lineHeight: 24,
    rotation: 0,
    variables: [],
  },
  [Type.LINK]: {
    ...text,
    link: { value: '', label: '', targetBlank: false, color: { link: ink, active: ink, visited: ink } },
  },
  [Type.PROGRESSBAR]: {
    ...text,
    border: noLine,
    progressbar: { percent: 0, backgroundColor: '#eeeeee', lineColor: ink },
  },
  [Type.HTML_INPUT]: { defaultHtml: '' },
  [Type.SOCIALS]: { postHtml: '' },
  [Type.VIDEO]: { video: { link: '', autoplay: false, playerDisabled: false, repeat: false } },
  [Type.BUTTON]: { ...button, buttonAction: { type: 'cancel' } },
  [Type.ZK_BUTTON]: button,
  [Type.CLOSE]: {
    icon: '02-cancel',
    iconColor: ink,
    iconSize: 16,
    backgroundColor: 'transparent',
    cancelAction: { type: 'cancel' },
  },
  [Type.TIMER]: {
    ...text,
    border: noLine,
    timestamp: { type: 'inTime', value: '' },
    actionOnEnd: { type: 'cancel' },
  },
};

/**
 * The later spread wins, so a kind can override a common value. Only the outer object is new on
 * each call. A type that the table doesn't know would add nothing and leave the common values
 * alone.
 */
export const elementDefaults = (type: Type): object => ({ ...common, ...ofKind[type] });
