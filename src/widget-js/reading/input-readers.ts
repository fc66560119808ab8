/*
 * Reads the elements that customers fill in, from text fields to file choosers. Maps such as
 * `field`, `select` and `box` hold what several kinds share and are spread into their records; a
 * member written after the spread replaces the shared one. `element` then adds what all elements
 * have. Phone numbers and options have readers of their own, because one member there depends on
 * another. `readElement` finds the result in `inputReaders`, where checkboxes are told apart once
 * more by subtype.
 */
import { WidgetElementType as Type } from '../enums/widget-element-type';
import type {
  CheckboxGroupProps,
  CheckboxProps,
  DatepickerProps,
  FieldProps,
  FileInputProps,
  HiddenInputProps,
  ImgMultiselectProps,
  MultiselectProps,
  PhoneCountry,
  PhoneInputProps,
  PhoneNumber,
  RadioBtnProps,
  SelectOption,
  StarRatingProps,
  TextAreaProps,
  TextInputProps,
  TimepickerProps,
} from '../records/input-props';
import { CLEAR, INK, alignment, border, element, font, icon, size, words } from './common-readers';
import { type Reader, flag, list, membersOf, number, optional, record, text } from './readers';

/**
 * Sides are filled in one by one: a saved top of 10 leaves the other three at 2.
 */
const paddings = record<FieldProps['paddingsProps']>({
  top: number(2),
  right: number(2),
  bottom: number(2),
  left: number(2),
});
const PALE = '#757575';
/**
 * Also brings `words`, so font, colours and alignment needn't be repeated for each field.
 */
const field = {
  ...words,
  border: border(1),
  icon,
  placeholder: text(),
  placeholderColor: text(PALE),
  paddingsProps: paddings,
};

/**
 * Shared by the mask and the phone number, whose records have the same three members for a
 * country.
 */
const country = { value: text(), code: text(), label: text() };
/** Widgets drawn long ago begin with the empty form of a number, which isn't one. */
const phoneNumber: Reader<PhoneNumber> = (saved) => {
  const read = record<PhoneNumber>({ ...country, phone: text() });
  // Accepts a whole record or only the number: "+7 900" is read as if it were the `phone` of a
  // record without a country. Null is an object to `typeof`, and `record` reads it as having no
  // members.
  const start = read(typeof saved === 'object' ? saved : { phone: saved });
  // Counts digits only. "+7 (___)" has one, so its phone becomes empty while the country stays;
  // with two or more digits the number is kept just as written.
  return start.phone.replace(/\D/g, '').length > 1 ? start : { ...start, phone: '' };
};

export const option: Reader<SelectOption> = (saved) => {
  const { id, value, label, url } = membersOf(saved);
  // The value stands in for a missing label, so an option with the value 5 and no label shows "5".
  // The value has to be made a text first to serve as the usual one.
  return { id: text()(id), value: text()(value), label: text(text()(value))(label), url: text()(url) };
};
/**
 * `optional` wouldn't do for `defaultOption`, since it makes an empty text undefined and the two
 * differ here.
 */
const select = {
  options: list(option),
  multiOptions: flag(),
  // An empty text means the first option, a missing value none.
  defaultOption: (saved: unknown) => (saved === undefined || saved === null ? undefined : text()(saved)),
};

/**
 * Colours of the box itself, the same for single checkboxes, groups and radio buttons.
 */
const box = { color: text('#555555'), backgroundColor: text('#ffffff'), checkedColor: text(INK) };
const row = { flexDirection: text('column'), spaceBetweenBtn: number(8) };

/**
 * Typed after `hint`, but it serves `button` as well, as both parts have the same members.
 */
const filePart = record<FileInputProps['file']['hint']>({
  ...font,
  text: text(),
  textColor: text(INK),
  backgroundColor: text(CLEAR),
});

/**
 * One reader serves text, email and number inputs; they remain distinct because `elementType` is
 * read from what was saved. With no `numberProps` saved the member is undefined. If only a `min`
 * of 5 is saved, `max` is Infinity, so comparing with it never excludes a number.
 */
const textInput = element<TextInputProps>({
  ...field,
  type: text('text'),
  defaultValue: text(),
  numberProps: optional(
    record<NonNullable<TextInputProps['numberProps']>>({
      min: number(-Infinity),
      max: number(Infinity),
      fractional: flag(),
    }),
  ),
});

/**
 * A single subordinate id outside a list is read as a list of one.
 */
const checkbox = element<CheckboxProps>({
  checkbox: record<CheckboxProps['checkbox']>({ ...box, size: number(20), checked: flag() }),
  subordinateElementsIds: list(text()),
});

/**
 * Both bounds have usual values: with nothing saved, one tick or more is asked for. A saved `from`
 * of 2 alone gives 2 to Infinity.
 */
const checkboxGroup = element<CheckboxGroupProps>({
  group: record<CheckboxGroupProps['group']>({
    ...box,
    ...font,
    ...row,
    items: list(option),
    checkboxSize: number(20),
    textColor: text(INK),
  }),
  requiredCheckboxes: record<CheckboxGroupProps['requiredCheckboxes']>({
    from: number(1),
    to: number(Infinity),
  }),
});

/** What customers fill in. */
export const inputReaders = {
  [Type.TEXT_INPUT]: textInput,
  [Type.EMAIL_INPUT]: textInput,
  [Type.NUM_INPUT]: textInput,
  [Type.TEXT_AREA]: element<TextAreaProps>({ ...field, color: text(INK), defaultValue: text() }),
  [Type.HIDDEN_INPUT]: element<HiddenInputProps>({ hiddenInput: text(), defaultValue: text() }),
  [Type.PHONE_INPUT]: element<PhoneInputProps>({
    ...field,
    maskColor: text(PALE),
    mask: record<PhoneCountry>(country),
    defaultValue: phoneNumber,
  }),
  [Type.DATEPICKER]: element<DatepickerProps>({ ...field, defaultValue: text() }),
  [Type.TIMEPICKER]: element<TimepickerProps>({ ...field, defaultValue: text() }),
  [Type.MULTISELECT]: element<MultiselectProps>({
    ...words,
    border: border(1),
    select: record<MultiselectProps['select']>(select),
    defaultValue: list(text()),
  }),
  [Type.IMG_MULTISELECT]: element<ImgMultiselectProps>({
    select: record<ImgMultiselectProps['select']>({
      ...select,
      imgBlockSize: size(100),
      imgPosition: alignment,
      imgSize: text('cover'),
    }),
  }),
  [Type.RADIO_BTN]: element<RadioBtnProps>({
    ...words,
    radio: record<RadioBtnProps['radio']>({
      ...box,
      ...row,
      availableBtns: list((saved: unknown) => ({
        ...option(saved),
        elementId: text()(membersOf(saved)['elementId']),
      })),
      size: number(20),
    }),
  }),
  // A single checkbox and a group share one element type but not their members, so the subtype
  // decides before either is read. Any subtype other than `checkboxGroup`, also a missing one,
  // gives a single checkbox.
  [Type.CHECKBOX]: (saved: unknown) =>
    membersOf(saved)['elementSubtype'] === 'checkboxGroup' ? checkboxGroup(saved) : checkbox(saved),
  [Type.STAR_RATING]: element<StarRatingProps>({
    starsCount: number(5),
    defaultValue: number(),
    fontSize: number(40),
    activeStarColor: text('#ffb400'),
    unActiveStarColor: text('#d3d3d3'),
    border: border(0),
    backgroundColor: text(CLEAR),
    starActions: list(
      record<StarRatingProps['starActions'][number]>({
        star: number(),
        actionType: text(),
        widgetId: text(),
        pageId: text(),
      }),
    ),
  }),
  [Type.FILE_INPUT]: element<FileInputProps>({
    border: border(1),
    file: record<FileInputProps['file']>({
      formats: list(text()),
      button: filePart,
      hint: filePart,
      fileCnt: text('one'),
    }),
  }),
};
