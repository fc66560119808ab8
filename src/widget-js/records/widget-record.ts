import type { ButtonProps, CancelProps, TimerProps, TimerTimestamp, ZkButtonProps } from './action-props';
import type { AnimationSettings } from './animation';
import type {
  ArbitraryTextProps,
  HtmlInputProps,
  LinkProps,
  LogoProps,
  ProgressbarProps,
  RectangleProps,
  SocialsProps,
  VideoProps,
} from './display-props';
import type {
  CheckboxGroupProps,
  CheckboxProps,
  DatepickerProps,
  FileInputProps,
  HiddenInputProps,
  ImgMultiselectProps,
  MultiselectProps,
  PhoneInputProps,
  RadioBtnProps,
  SelectOption,
  StarRatingProps,
  TextAreaProps,
  TextInputProps,
  TimepickerProps,
} from './input-props';

export type ElementProps =
  | ArbitraryTextProps
  | ButtonProps
  | CancelProps
  | CheckboxGroupProps
  | CheckboxProps
  | DatepickerProps
  | FileInputProps
  | HiddenInputProps
  | HtmlInputProps
  | ImgMultiselectProps
  | LinkProps
  | LogoProps
  | MultiselectProps
  | PhoneInputProps
  | ProgressbarProps
  | RadioBtnProps
  | RectangleProps
  | SocialsProps
  | StarRatingProps
  | TextAreaProps
  | TextInputProps
  | TimepickerProps
  | TimerProps
  | VideoProps
  | ZkButtonProps;

export interface Margins {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

/** How a page stands on the screen. */
export interface WidgetPageStyleProps {
  margins: Margins;
  position: { vertical: 'top' | 'center' | 'bottom'; horizontal: 'left' | 'center' | 'right' };
  /** Covers the app behind the widget; `clickable` closes the widget by a tap on it. */
  overlay: { use: boolean; color: string; clickable: boolean };
  /** "widgetElements" lets each element come and go on its own, anything else the page as a whole. */
  animationMode: string;
  animation: AnimationSettings;
}

export interface WidgetPageProps extends WidgetPageStyleProps {
  id: string;
  title: string;
}

/** All that a widget is. Marketing draws it, the widget service keeps it. */
export interface WidgetRecord {
  hash: string;
  showId: string | null;
  /** What has to fit on the screen around the largest page. */
  margins: Margins;
  pages: WidgetPageProps[];
  elementsProps: ElementProps[];
  logoEnabled: boolean;
  /** Where the lead button registers its customers. */
  zkOrganizationId?: string;
}

/** As forms save it: a number may be written in words, and a name be a number. */
type Settings<Value> = Value extends (infer Entry)[]
  ? Settings<Entry>[]
  : Value extends object
    ? // What an element begins with may come from one of another kind.
      { [Key in keyof Value]?: Key extends 'defaultValue' ? unknown : Settings<Value[Key]> }
    : string extends Value
      ? string | number
      : Value extends number
        ? number | string
        : Value;

/** An element as it is drawn: what it leaves out, the engine fills in. */
export type ElementSettings = ElementProps extends infer Kind
  ? Kind extends ElementProps
    ? Settings<Kind> & Pick<Kind, 'id' | 'elementType' | 'elementSubtype'>
    : never
  : never;

/** A widget as it is drawn: what it leaves out, the engine fills in. */
export type WidgetSettings = Omit<Settings<WidgetRecord>, 'elementsProps' | 'pages'> &
  // A page may say for itself how it stands, otherwise its widget says it for all.
  Settings<WidgetPageStyleProps> & {
    /** Without pages, everything stands on one. */
    pages?: (Settings<WidgetPageProps> & { id: string })[];
    elementsProps: ElementSettings[];
  };

/** What is given to a single element for one show. */
export interface CustomProps {
  id: string;
  dynamicOptions?: SelectOption[];
  timestamp?: TimerTimestamp;
}

export type WidgetElementCustomProps = Settings<CustomProps>;
