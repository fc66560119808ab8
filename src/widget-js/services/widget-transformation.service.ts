import { UNIQ_ID } from '../constants/uniq-id';
import { animation } from '../reading/common-readers';
import { readElement } from '../reading/element-readers';
import { untouched, flag, isUnset, list, membersOf, number, record, text } from '../reading/readers';
import type { AnimationSettings } from '../records/animation';
import type {
  Margins,
  WidgetPageProps,
  WidgetPageStyleProps,
  WidgetRecord,
  WidgetSettings,
} from '../records/widget-record';
import { LONGEST_MOVE_MS } from './animate';

const margins = record<Margins>({ top: number(), right: number(), bottom: number(), left: number() });

const pageStyle = {
  margins,
  position: record<WidgetPageStyleProps['position']>({
    vertical: text('center'),
    horizontal: text('center'),
  }),
  overlay: record<WidgetPageStyleProps['overlay']>({
    use: flag(),
    color: text('rgba(0, 0, 0, 0.5)'),
    clickable: flag(),
  }),
  animationMode: text('page'),
  animation,
};
const readPage = record<WidgetPageProps>({ id: text(), title: text(), ...pageStyle });

/** Makes a whole record of what marketing has drawn. Elements that nobody knows are left out. */
export function transformWidget(saved: WidgetSettings & Pick<WidgetRecord, 'hash' | 'showId'>): WidgetRecord {
  const pages = list((page) => transformPage(page, saved))(saved.pages);
  // Without pages, everything stands on one.
  const onlyPage = pages.length ? undefined : transformPage({ id: `${UNIQ_ID}-page` }, saved);
  const elements = list(readElement)(saved.elementsProps)
    .filter((element) => element !== undefined)
    .map((element) => ({ ...element, pageId: onlyPage?.id ?? element.pageId }));
  return {
    hash: saved.hash,
    showId: saved.showId,
    margins: margins(saved.margins),
    logoEnabled: flag(true)(saved.logoEnabled),
    zkOrganizationId: untouched(saved.zkOrganizationId),
    pages: onlyPage ? [onlyPage] : pages,
    elementsProps: elements.map((element) => {
      const page = pages.find(({ id }) => id === element.pageId) ?? onlyPage;
      return page ? { ...element, animation: leaveSoon(element.animation, page) } : element;
    }),
  };
}

/** Whatever a page says of its place or its movements takes the place of all that its widget says of the same. */
function transformPage(saved: unknown, widget: object): WidgetPageProps {
  const own = Object.entries(membersOf(saved)).filter(([, value]) => !isUnset(value));
  const page = readPage({ ...widget, title: '', ...Object.fromEntries(own) });
  return { ...page, animation: leaveSoon(page.animation, page) };
}

/** Shortens the way out of a page that covers the app: while it leaves, nothing can be tapped. */
function leaveSoon(animation: AnimationSettings, { overlay }: WidgetPageStyleProps): AnimationSettings {
  if (!overlay.use) return animation;
  const { disappearanceDelay, disappearanceDuration } = animation;
  return {
    ...animation,
    disappearanceDelay: Math.min(disappearanceDelay, LONGEST_MOVE_MS),
    disappearanceDuration: Math.min(disappearanceDuration, LONGEST_MOVE_MS),
  };
}
