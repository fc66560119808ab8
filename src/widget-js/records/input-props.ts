import type { ButtonAction } from './actions';
import type { Border, Icon, Size, TextStyle, WidgetElementProps } from './element-props';

/** A field that text is typed into. */
export interface FieldProps extends WidgetElementProps, TextStyle {
  border: Border;
  icon?: Icon;
  textColor: string;
  backgroundColor: string;
  textAlign: string;
  placeholder: string;
  placeholderColor: string;
  paddingsProps: { top: number; right: number; bottom: number; left: number };
}

export interface TextInputProps extends FieldProps {
  elementType: 'textInput' | 'emailInput' | 'numInput';
  defaultValue: string;
  numberProps?: { min: number; max: number; fractional: boolean };
}

export interface TextAreaProps extends FieldProps {
  elementType: 'textArea';
  /** Here it is the colour of the text. */
  color: string;
  defaultValue: string;
}

export interface HiddenInputProps extends WidgetElementProps {
  elementType: 'hidden-input';
  defaultValue: string;
  hiddenInput: string;
}

/** A country as phone numbers begin there. */
export interface PhoneCountry {
  value: string;
  code: string;
  label: string;
}

export interface PhoneNumber extends PhoneCountry {
  /** As somebody has written it, its country's code first. */
  phone: string;
}

export interface PhoneInputProps extends FieldProps {
  elementType: 'phoneInput';
  /** Without it the field takes Russian numbers and shows no country. */
  elementSubtype?: 'homeland' | 'international';
  mask: PhoneCountry;
  defaultValue: PhoneNumber;
  /** Colour of the text as long as nothing is typed. */
  maskColor: string;
}

export interface DatepickerProps extends FieldProps {
  elementType: 'datepicker';
  /** Day, month and year, parted by "-". */
  defaultValue: string;
}

export interface TimepickerProps extends FieldProps {
  elementType: 'timepicker';
  /** "12:30" or "12:30:00". */
  defaultValue: string;
}

export interface SelectOption {
  id: string;
  value: string;
  label: string;
  /** The picture, where customers choose among pictures. */
  url: string;
}

interface Select {
  options: SelectOption[];
  multiOptions: boolean;
  /** Id of the option that is chosen from the start. */
  defaultOption?: string;
}

export interface MultiselectProps extends WidgetElementProps, TextStyle {
  elementType: 'multiselect';
  select: Select;
  border: Border;
  textColor: string;
  backgroundColor: string;
  defaultValue: string[];
}

export interface ImgMultiselectProps extends WidgetElementProps {
  elementType: 'imgMultiselect';
  select: Select & {
    imgBlockSize: Size;
    imgPosition: { vertical: string; horizontal: string };
    imgSize: string;
  };
}

export interface RadioBtnProps extends WidgetElementProps, TextStyle {
  elementType: 'radioBtn';
  radio: {
    /** With `elementId`, the choice shows that element and hides those of the others. */
    availableBtns: { label: string; value: string; elementId: string }[];
    flexDirection: string;
    spaceBetweenBtn: number;
    size: number;
    color: string;
    backgroundColor: string;
    checkedColor: string;
  };
  textColor: string;
}

export interface CheckboxProps extends WidgetElementProps {
  elementType: 'checkbox';
  elementSubtype?: undefined;
  checkbox: {
    size: number;
    checked: boolean;
    backgroundColor: string;
    color: string;
    checkedColor: string;
  };
  /** Checkboxes of the same page that follow this one. */
  subordinateElementsIds: string[];
}

export interface CheckboxGroupProps extends WidgetElementProps {
  elementType: 'checkbox';
  elementSubtype: 'checkboxGroup';
  group: TextStyle & {
    items: { label: string; value: string }[];
    flexDirection: string;
    spaceBetweenBtn: number;
    checkboxSize: number;
    color: string;
    backgroundColor: string;
    checkedColor: string;
    textColor: string;
  };
  /** How many have to be ticked where something has to be. */
  requiredCheckboxes: { from: number; to: number };
}

export interface StarRatingProps extends WidgetElementProps {
  elementType: 'star-rating';
  starsCount: number;
  defaultValue: number;
  fontSize: number;
  activeStarColor: string;
  unActiveStarColor: string;
  border: Border;
  backgroundColor: string;
  /** What a tap on a star does besides choosing it: `actionType` is that of a button's action. */
  starActions: { star: number; actionType: ButtonAction['type']; widgetId: string; pageId: string }[];
}

interface FilePart extends TextStyle {
  text: string;
  backgroundColor: string;
  textColor: string;
}

export interface FileInputProps extends WidgetElementProps {
  elementType: 'fileInput';
  border: Border;
  file: {
    /** With their points: ".jpg". */
    formats: string[];
    button: FilePart;
    /** What stands beside the button as long as no file is chosen. */
    hint: FilePart;
    fileCnt: 'multiple' | 'one';
  };
}
