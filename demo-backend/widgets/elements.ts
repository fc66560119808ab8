import { brandLogo } from '../organizations/brand.ts';
import { coffee } from '../organizations/coffee.ts';
import type { Food } from '../pictures/food.ts';
import { type Block, type Drawn, type Own, block, column, round } from './drawing.ts';
import { colors, drawPicture, faces } from './look.ts';

// ---- words

/** The engine keeps this distance around every text. Here it hangs over the edge, so that all stands in one line. */
const INSET = 8;

/** Lines are broken where the words have "\n", as long as the phone's letters are no wider than usual. */
const text =
  (fontSize: number, lineHeight: number, look: Own<'arbitraryText'>) =>
  (textContent: string, own: Own<'arbitraryText'> = {}): Block => {
    const height = textContent.split('\n').length * lineHeight;
    return {
      height,
      draw: (left, top, width) =>
        block(height + 2 * INSET, {
          elementType: 'arbitraryText',
          textContent,
          fontSize,
          lineHeight,
          textColor: colors.text,
          textAlign: 'left',
          whiteSpace: 'pre-line',
          ...look,
          ...own,
        }).draw(left - INSET, top - INSET, width + 2 * INSET),
    };
  };

export const heading = text(22, 28, faces.bold);
export const title = text(17, 22, faces.medium);
export const paragraph = text(15, 21, faces.regular);
export const note = text(13, 18, { ...faces.regular, textColor: colors.muted });

// ---- pictures

export const logo = (): Block => ({
  height: 28,
  draw: (left, top) =>
    block(28, { elementType: 'logo', logo: { url: brandLogo(coffee.brand), enabled: true } }).draw(
      left,
      top,
      127,
    ),
});

/** From edge to edge at the top of a card. */
export const cover = (food: Food, height: number): Block => ({
  height,
  draw: (left, top, width) =>
    block(height, {
      elementType: 'rectangle',
      name: 'cover',
      imageUrl: drawPicture('dish', width + 48, height, food),
      backgroundColor: colors.picture,
      backgroundSize: 'cover',
      backgroundPosition: { horizontal: 'center', vertical: 'center' },
      corners: round(16, 0),
    }).draw(left - 24, top, width + 48),
});

export const ground = (height: number, own: Own<'rectangle'> = {}): Block =>
  block(height, {
    elementType: 'rectangle',
    backgroundColor: colors.fill,
    corners: round(12),
    ...own,
  });

/** A word that the app's cart knows, and what it is good for. */
export const promoCode = (code: string, worth: string): Block => ({
  height: 68,
  draw: (left, top, width) => [
    ...ground(68, { border: { size: 1, color: colors.line } }).draw(left, top, width),
    ...column([
      12,
      title(code, { textAlign: 'center', textColor: colors.accent, ...faces.bold }),
      4,
      note(worth, { textAlign: 'center' }),
    ]).draw(left, top, width),
  ],
});

// ---- buttons

const state = (textColor: string, backgroundColor: string) => ({
  textColor,
  backgroundColor,
  border: { size: '0px', color: backgroundColor },
});

const buttonLook = (textColor: string, normal: string, pressed: string) => ({
  fontSize: 16,
  ...faces.medium,
  corners: round(14),
  states: {
    normal: state(textColor, normal),
    hover: state(textColor, pressed),
    active: state(textColor, pressed),
  },
});

export const mainLook = buttonLook(colors.onAccent, colors.accent, colors.pressed);
const plainLook = buttonLook(colors.text, colors.fill, colors.pressedFill);

const button =
  (look: typeof mainLook, height: number) =>
  (caption: string, buttonAction: Own<'button'>['buttonAction'], own: Own<'button'> = {}): Block =>
    block(height, { elementType: 'button', title: caption, label: caption, buttonAction, ...look, ...own });

/** What the page is for: one on each. */
export const mainButton = button(mainLook, 52);
export const plainButton = button(plainLook, 44);

/** A button that waits for a form loses its own ground, and needs another one to stay a button. */
export const onGround = (waiting: Block): Block => ({
  height: waiting.height,
  draw: (left, top, width) => [
    ...ground(waiting.height, { corners: round(14) }).draw(left, top, width),
    ...waiting.draw(left, top, width),
  ],
});

// ---- fields

/** The engine sets words close to their box. */
export const apart = (words: string): string => `\u2002${words}`;

const invalidBorder = { size: 1, color: colors.danger };

export const required = (message: string) => ({ required: { use: true, message }, invalidBorder });

/** An error hangs under its field and needs this room. */
export const BETWEEN_FIELDS = 24;

export const fieldLook = {
  fontSize: 16,
  ...faces.regular,
  textColor: colors.text,
  backgroundColor: colors.fill,
  placeholderColor: colors.muted,
  maskColor: colors.muted,
  border: { size: 1, color: colors.fill },
  invalidBorder,
  paddingsProps: { top: 0, right: 12, bottom: 0, left: 12 },
  corners: round(12),
};

export const areaLook = {
  elementType: 'textArea',
  name: 'customText',
  color: colors.text,
  paddingsProps: { top: 12, right: 12, bottom: 12, left: 12 },
} as const;

/** A field under its name. */
export const field = (label: string, own: Drawn, height = 48): Block =>
  column([note(label), 4, block(height, { ...fieldLook, label, ...own })]);

/** A box to tick, with its words beside it: a tap on them counts, too. */
export const tick = (words: string, own: Own<'checkbox'>): Block => ({
  height: 24,
  draw: (left, top, width) => [
    ...note(words, { textColor: colors.text }).draw(left + 36, top + 3, width - 36),
    ...block(24, {
      elementType: 'checkbox',
      label: words,
      checkbox: {
        size: 24,
        checked: false,
        backgroundColor: colors.surface,
        color: colors.muted,
        checkedColor: colors.accent,
      },
      ...own,
    }).draw(left, top, width),
  ],
});

/** Five of them, each with what a tap on it sets going. */
export const stars = (label: string, starActions: Own<'star-rating'>['starActions']): Block =>
  block(52, {
    elementType: 'star-rating',
    name: 'customNumber',
    label,
    starsCount: 5,
    fontSize: 44,
    activeStarColor: colors.star,
    unActiveStarColor: colors.line,
    border: { size: 0, color: colors.clear },
    backgroundColor: colors.clear,
    starActions,
  });
