/*
 * Chooses the component class for an element's record and creates it. The type alone decides in
 * most cases, through a table; a few types also depend on the subtype, and these are settled
 * before the table is asked. Where no class is found, the caller gets `undefined` instead of an
 * element and has to reckon with that.
 */
import { WidgetElementType as Type } from '../../enums/widget-element-type';
import type { WidgetElementProps } from '../../records/element-props';
import type { ElementProps } from '../../records/widget-record';
import type { ElementPage } from '../element-page';
import type { WidgetElementComponent } from '../widget-element.component';
import { ArbitraryTextElementComponent } from './arbitrary-text-element.component';
import { ButtonElementComponent } from './button-element.component';
import { CancelElementComponent } from './cancel-element.component';
import { CheckboxGroupElementComponent } from './checkbox-group-element.component';
import { CheckboxElementComponent } from './checkbox-element.component';
import { DatepickerElementComponent } from './datepicker-element.component';
import { FileElementComponent } from './file-element.component';
import { HiddenInputElementComponent } from './hidden-input-element.component';
import { HTMLInputElementComponent } from './html-input-element.component';
import { ImgMultiselectElementComponent } from './img-multiselect-element.component';
import { LinkElementComponent } from './link-element.component';
import { LogoElementComponent } from './logo-element.component';
import { MultiselectElementComponent } from './multiselect-element.component';
import { PhoneTextElementComponent } from './phone-text-element.component';
import { PhoneElementComponent } from './phone-element.component';
import { ProgressbarElementComponent } from './progressbar-element.component';
import { RadioBtnElementComponent } from './radio-btn-element.component';
import { RectangleElementComponent } from './rectangle-element.component';
import { StarRatingElementComponent } from './star-rating-element.component';
import { TextAreaElementComponent } from './text-area-element.component';
import { TextElementComponent } from './text-element.component';
import { TimepickerElementComponent } from './timepicker-element.component';
import { TimerElementComponent } from './timer-element.component';
import { VideoElementComponent } from './video-element.component';
import { ZkButtonElementComponent } from './zk-button-element.component';

// The type of an element says which fields its record has.
type ElementKind = new (props: never, index: number, page: ElementPage) => WidgetElementComponent;

/**
 * `Record<Type, …>` makes the compiler ask for an entry for each type, so a new one can't be
 * forgotten here. Some types share a class: text, e-mail and number inputs are all
 * `TextElementComponent`, which has to tell them apart by their props if it needs to. The entries
 * for phone, checkbox and socials hold only for the subtypes that `findKind` lets through.
 */
const kinds: Record<Type, ElementKind> = {
  [Type.LOGO]: LogoElementComponent,
  [Type.TEXT_INPUT]: TextElementComponent,
  [Type.EMAIL_INPUT]: TextElementComponent,
  [Type.NUM_INPUT]: TextElementComponent,
  [Type.BUTTON]: ButtonElementComponent,
  [Type.RECTANGLE]: RectangleElementComponent,
  [Type.ARBITRARY_TEXT]: ArbitraryTextElementComponent,
  [Type.CLOSE]: CancelElementComponent,
  [Type.MULTISELECT]: MultiselectElementComponent,
  [Type.DATEPICKER]: DatepickerElementComponent,
  [Type.TIMEPICKER]: TimepickerElementComponent,
  [Type.STAR_RATING]: StarRatingElementComponent,
  [Type.TIMER]: TimerElementComponent,
  [Type.PHONE_INPUT]: PhoneTextElementComponent,
  [Type.CHECKBOX]: CheckboxElementComponent,
  [Type.RADIO_BTN]: RadioBtnElementComponent,
  [Type.HIDDEN_INPUT]: HiddenInputElementComponent,
  [Type.TEXT_AREA]: TextAreaElementComponent,
  [Type.LINK]: LinkElementComponent,
  [Type.VIDEO]: VideoElementComponent,
  [Type.HTML_INPUT]: HTMLInputElementComponent,
  [Type.SOCIALS]: HTMLInputElementComponent,
  [Type.FILE_INPUT]: FileElementComponent,
  [Type.PROGRESSBAR]: ProgressbarElementComponent,
  [Type.IMG_MULTISELECT]: ImgMultiselectElementComponent,
  [Type.ZK_BUTTON]: ZkButtonElementComponent,
};

/**
 * The subtypes of socials that are shown. `undefined` is in the type just so that `includes`
 * accepts a record without a subtype.
 */
const socialPosts: (string | undefined)[] = ['youtubePost', 'vimeoPost', 'facebookPost'];

/**
 * The order matters: the table has an entry for each of these types as well, so the special cases
 * must return before it is read.
 */
function findKind({ elementType, elementSubtype }: WidgetElementProps): ElementKind | undefined {
  // Any subtype that isn't empty leads to this class; without one, the table gives
  // `PhoneTextElementComponent`.
  if (elementType === Type.PHONE_INPUT && elementSubtype) return PhoneElementComponent;
  if (elementType === Type.CHECKBOX && elementSubtype === 'checkboxGroup')
    return CheckboxGroupElementComponent;
  // A missing subtype isn't in the list either, so such an element is left out, while `vimeoPost`
  // goes on to the table and becomes an `HTMLInputElementComponent`.
  if (elementType === Type.SOCIALS && !socialPosts.includes(elementSubtype)) return undefined;
  return kinds[elementType];
}

/** Makes the element that a record describes, or none, where nobody would see anything of it. */
export function makeElementComponent(
  props: ElementProps,
  index: number,
  page: ElementPage,
): WidgetElementComponent | undefined {
  // The class is picked by the record's own type, which the compiler can't follow; hence `never`
  // in `ElementKind` and in the cast below. A wrong pairing in the table would therefore show only
  // at run time.
  const Kind = findKind(props);
  return Kind && new Kind(props as never, index, page);
}
