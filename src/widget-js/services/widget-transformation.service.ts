import { AVAILABLE_ELEMENTS } from '../constants/element-lists';
import { UNIQ_ID } from '../constants/uniq-id';
import { WidgetElementType } from '../enums/widget-element-type';
import type { ButtonProps, ButtonState, ButtonStates } from '../records/action-props';
import type {
  ElementProps,
  ElementSettings,
  WidgetPageProps,
  WidgetPageStyleProps,
  WidgetRecord,
  WidgetSettings,
} from '../records/widget-record';
import type { AnimationSettings } from '../records/animation';
import { LONGEST_MOVE_MS } from './animate';
import { elementDefaults, noAnimation } from './element-defaults';
import { fillMissing } from './fill-missing';

const usualStyle: WidgetPageStyleProps = {
  margins: { top: 0, right: 0, bottom: 0, left: 0 },
  position: { vertical: 'center', horizontal: 'center' },
  overlay: { use: false, color: 'rgba(0, 0, 0, 0.5)', clickable: true },
  animationMode: 'page',
  animation: noAnimation,
};

/** By these, records name the pages and elements that they mean. */
const references = ['pageId', 'pages', 'next', 'endpoint', 'elementId', 'subordinateElementsIds'];

/** Makes a whole record of what marketing has drawn. Elements that nobody knows are left out. */
export function transformWidget(drawn: WidgetSettings & Pick<WidgetRecord, 'hash' | 'showId'>): WidgetRecord {
  const settings = writeOutReferences(drawn);
  const pages = settings.pages?.length ? settings.pages : undefined;
  const onlyPage = { id: `${UNIQ_ID}-page` };
  return {
    ...settings,
    ...fillMissing({ margins: usualStyle.margins, logoEnabled: true }, settings),
    pages: (pages ?? [onlyPage]).map((page) => transformPage(page, settings)),
    elementsProps: (settings.elementsProps ?? [])
      .filter(({ elementType }) => AVAILABLE_ELEMENTS.includes(elementType))
      .map((element) => transformElement(pages ? element : { ...element, pageId: onlyPage.id })),
  };
}

/** Forms save some references as numbers, and the page "2" would not be found by them. */
function writeOutReferences<Value>(value: Value, name = ''): Value {
  if (typeof value === 'number' && references.includes(name)) return String(value) as Value;
  if (Array.isArray(value)) return value.map((entry: unknown) => writeOutReferences(entry, name)) as Value;
  if (typeof value !== 'object' || !value) return value;
  return Object.fromEntries(
    Object.entries(value).map(([key, entry]) => [key, writeOutReferences(entry, key)]),
  ) as Value;
}

type PageSettings = NonNullable<WidgetSettings['pages']>[number];

/** Whatever a page says of its place or its movements takes the place of all that its widget says of the same. */
function transformPage(page: PageSettings, widget: WidgetSettings): WidgetPageProps {
  const names = Object.keys(usualStyle) as (keyof WidgetPageStyleProps)[];
  const style = Object.fromEntries(names.map((name) => [name, page[name] || widget[name]]));
  const { animation, ...usual } = fillMissing(usualStyle, style);
  return { ...fillMissing({ id: '', title: '' }, page), ...usual, animation: shorten(animation) };
}

const times = [
  'appearanceDuration',
  'appearanceDelay',
  'disappearanceDuration',
  'disappearanceDelay',
] as const;

/** Until its page comes, a widget that covers the app shows nothing, and leaves no way out. */
function shorten(animation: AnimationSettings): AnimationSettings {
  const bounded = times.map((name) => [name, Math.min(animation[name], LONGEST_MOVE_MS)] as const);
  return { ...animation, ...Object.fromEntries(bounded) };
}

function transformElement(settings: ElementSettings): ElementProps {
  const element =
    settings.elementType === WidgetElementType.BUTTON && !settings.states && settings.colors
      ? { ...settings, states: readOldStates(settings as ButtonProps) }
      : settings;
  return fillMissing(
    { ...elementDefaults(settings.elementType), id: '', pageId: '' },
    element,
  ) as ElementProps;
}

/** Older widgets name three colours for each state, and one picture for all. */
function readOldStates({ colors, imageUrl, backgroundSize, backgroundPosition }: ButtonProps): ButtonStates {
  const read = (name: keyof ButtonStates): ButtonState => {
    const { text, background, border } = { ...colors!.normal, ...colors![name] };
    return {
      textColor: text,
      backgroundColor: background,
      border: { size: '1px', color: border },
      imageUrl,
      backgroundSize,
      backgroundPosition,
    };
  };
  return { normal: read('normal'), hover: read('hover'), active: read('active') };
}
