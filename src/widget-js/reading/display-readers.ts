/*
 * Reads the elements that show something: texts, links, pictures, progress bars, videos and
 * embedded HTML. Most are plain maps of members to readers with their usual values, completed by
 * `element`. Only the variables of a text need a choice, since the shape of their values depends
 * on their type; `variable` makes it and is applied to each entry through `list`. `readElement`
 * finds the readers by element type in `displayReaders`.
 */
import { ArbitraryTextVariable } from '../enums/arbitrary-text-variable';
import { WidgetElementType as Type } from '../enums/widget-element-type';
import type {
  ArbitraryTextProps,
  HtmlInputProps,
  LinkProps,
  LogoProps,
  ProgressbarProps,
  RectangleProps,
  SocialsProps,
  TextVariable,
  VideoProps,
} from '../records/display-props';
import { CLEAR, INK, alignment, border, element, words } from './common-readers';
import { type Reader, flag, list, membersOf, number, optional, record, text } from './readers';

/**
 * The result is a union told apart by `type`, so the type is looked at before the values are read.
 */
const variable: Reader<TextVariable> = (saved) => {
  const { type, label, variables } = membersOf(saved);
  // Reads all entries with the reader it is given and keeps each in its `value` wrapper. A single
  // entry outside a list counts as a list of one, and entries with nothing set are dropped.
  const each = <Value>(value: Reader<Value>) => list(record<{ value: Value }>({ value }))(variables);
  const own = { label: text()(label) };
  // The inner `list` lets one number and a range share a shape: a value of 5 becomes [5], while
  // [5, 10] stays as it is.
  if (type === ArbitraryTextVariable.INTEGER) return { type, ...own, variables: each(list(number())) };
  // A missing or unknown type is replaced by OTHER and its values are read as text, so that the
  // result fits the union.
  if (type !== ArbitraryTextVariable.PRODUCT)
    return { type: ArbitraryTextVariable.OTHER, ...own, variables: each(text()) };
  // `price` stays a text as written, while the bounds become numbers: "1 200,50" gives 1200.5. An
  // unset bound is undefined, which keeps it apart from a bound of 0.
  const product = record<{ productName: string; price: string; priceFrom?: number; priceTo?: number }>({
    productName: text(),
    price: text(),
    priceFrom: optional(number()),
    priceTo: optional(number()),
  });
  return { type, ...own, variables: each(product) };
};

/** What is only looked at. */
export const displayReaders = {
  [Type.LOGO]: element<LogoProps>({ logo: record<LogoProps['logo']>({ url: text(), enabled: flag() }) }),
  [Type.RECTANGLE]: element<RectangleProps>({
    imageUrl: text(),
    backgroundColor: text(CLEAR),
    backgroundSize: text('cover'),
    backgroundPosition: alignment,
    border: border(0),
    rotation: number(),
    maskUrl: text(),
    opacity: number(100),
    filterBlurSize: number(),
    filterLensSize: number(),
  }),
  [Type.ARBITRARY_TEXT]: element<ArbitraryTextProps>({
    ...words,
    textContent: text(),
    defaultValue: text(),
    whiteSpace: text('pre-wrap'),
    lineHeight: number(24),
    rotation: number(),
    variables: list(variable),
  }),
  [Type.LINK]: element<LinkProps>({
    ...words,
    link: record<LinkProps['link']>({
      value: text(),
      label: text(),
      targetBlank: flag(),
      color: record<LinkProps['link']['color']>({ link: text(INK), active: text(INK), visited: text(INK) }),
    }),
  }),
  [Type.PROGRESSBAR]: element<ProgressbarProps>({
    ...words,
    border: border(0),
    progressbar: record<ProgressbarProps['progressbar']>({
      percent: number(),
      backgroundColor: text('#eeeeee'),
      lineColor: text(INK),
    }),
  }),
  [Type.HTML_INPUT]: element<HtmlInputProps>({ defaultHtml: text() }),
  [Type.SOCIALS]: element<SocialsProps>({ postHtml: text() }),
  [Type.VIDEO]: element<VideoProps>({
    video: record<VideoProps['video']>({
      link: text(),
      autoplay: flag(),
      playerDisabled: flag(),
      repeat: flag(),
    }),
  }),
};
