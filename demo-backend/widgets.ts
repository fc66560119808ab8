/*
 * Builds the settings of two small demo widgets once, when the module loads, and hands them out by
 * hash. Both come from the same card layout and differ in words, picture and whether an overlay
 * covers what lies behind. Elements are placed by fixed boxes on a single page, and later lookups
 * return the same objects, so a caller that changes one changes it for later calls too.
 */
import { pictureAddress } from './pictures/picture.ts';

const still = {
  appearance: 'fade',
  appearanceDuration: 200,
  appearanceDelay: 0,
  disappearance: 'fade',
  disappearanceDuration: 200,
  disappearanceDelay: 0,
};

/**
 * The button's box [70, 236, 200, 44] leaves 70 on either side of the 340 wide card and ends at
 * 280, 20 above its lower edge.
 */
type Box = [left: number, top: number, width: number, height: number];

/**
 * The page id set here has to match the one page that the card declares.
 */
function element(
  id: string,
  elementType: string,
  [left, top, width, height]: Box,
  radius: number,
  own: object,
) {
  // The element's own settings are spread last, so they win over the defaults: the button's label
  // replaces the empty one.
  return {
    id,
    elementType,
    pageId: 'first',
    name: elementType,
    type: '',
    label: '',
    required: { use: false, message: '' },
    size: { width, height },
    position: { left, top },
    corners: { topLeft: radius, topRight: radius, bottomRight: radius, bottomLeft: radius },
    animation: still,
    hidden: false,
    ...own,
  };
}

const font = { fontFamily: 'inherit', fontWeight: '600' };

/** A card with a picture, a sentence and one button: enough to see that a widget arrives and leaves. */
function card(title: string, button: string, picture: string, embedded: boolean): Record<string, unknown> {
  // One look serves all three button states, so hovering or pressing changes nothing.
  const state = {
    textColor: '#ffffff',
    backgroundColor: '#a8451f',
    border: { size: '0px', color: '#a8451f' },
  };
  return {
    pages: [{ id: 'first', title: 'first' }],
    margins: { top: 0, right: 0, bottom: 0, left: 0 },
    position: { vertical: 'center', horizontal: 'center' },
    overlay: { use: !embedded, color: 'rgba(0, 0, 0, 0.45)', clickable: true },
    animationMode: 'page',
    animation: still,
    logoEnabled: false,
    elementsProps: [
      element('1', 'rectangle', [0, 0, 340, 300], 16, {
        imageUrl: picture,
        backgroundColor: '#ffffff',
        backgroundSize: 'cover',
        backgroundPosition: { horizontal: 'center', vertical: 'center' },
      }),
      element('2', 'arbitraryText', [20, 24, 300, 60], 0, {
        textContent: title,
        textAlign: 'center',
        textColor: '#ffffff',
        backgroundColor: 'transparent',
        whiteSpace: 'normal',
        fontSize: 22,
        lineHeight: 28,
        rotation: 0,
        ...font,
      }),
      element('3', 'button', [70, 236, 200, 44], 12, {
        title: button,
        label: button,
        fontSize: 16,
        ...font,
        buttonAction: { type: 'cancel' },
        states: { normal: state, hover: state, active: state },
      }),
    ],
  };
}

/**
 * Twice the card's 340 by 300, so the picture keeps the card's proportions.
 */
const picture = (food: 'donut' | 'gift') =>
  pictureAddress('dish', { width: 680, height: 600, from: 'c8703c', to: '7a3b1e', food });

const widgets: Record<string, Record<string, unknown>> = {
  'demo-quiz': card('Вы — пончик. Держите промокод ПРИВЕТ', 'Ура!', picture('donut'), false),
  'demo-feedback': card('Как вам у нас?', 'Отлично', picture('gift'), true),
};

/** The raw settings of a widget, as its service answers them; null for a hash nobody has made. */
export function widgetDefinition(hash: string): { settings: Record<string, unknown> } | null {
  // Only own keys count: a hash such as "toString" gives null, not a member inherited from Object.
  return Object.hasOwn(widgets, hash) ? { settings: widgets[hash] } : null;
}
