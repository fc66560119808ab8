/**
 * Says which library drawing stands for each sign, under which character code, and how it is
 * changed on the way into a font. icon-sheet.ts applies the transform first, in the drawing's own
 * units, and appends the addition afterwards, which therefore has to be given in its final place.
 * The keys end up in CSS class names and the codes in the content of their rules. Within one table
 * a code may occur only once, since the outlines are put into a map by code and a later one would
 * replace the earlier.
 */
export interface Sign {
  code: number;
  /** Its name in the drawing library. */
  drawing: string;
  /** Turns the drawing, or moves its middle to that of its field of 256 by 256. */
  transform?: string;
  /** A filled outline beside the drawing. */
  addition?: string;
}

/** Stored widgets name the signs so. Of the five crosses, they lay "02-cancel" over a ring of their own. */
export const signs: Readonly<Record<string, Sign>> = {
  'left-hand': { code: 0x261c, drawing: 'hand-pointing-fill', transform: 'matrix(0 1 1 0 0 0)' },
  'right-hand': { code: 0x261e, drawing: 'hand-pointing-fill', transform: 'rotate(90 128 128)' },
  'heart-empty': { code: 0x2661, drawing: 'heart-bold', transform: 'translate(0 -6)' },
  heart: { code: 0x2665, drawing: 'heart-fill', transform: 'translate(0 -6)' },
  cog: { code: 0x2699, drawing: 'gear-six-fill' },
  edit: { code: 0x270d, drawing: 'note-pencil-bold', transform: 'translate(-4 4)' },
  pencil: { code: 0x270e, drawing: 'pencil-simple-fill', transform: 'translate(-4 4)' },
  check: { code: 0x2713, drawing: 'check-bold', transform: 'translate(-4 -8)' },
  cancel: { code: 0x2715, drawing: 'x-bold' },
  beer: { code: 0xe02d, drawing: 'beer-stein-fill', transform: 'translate(-10 8)' },
  tag: { code: 0xe0f7, drawing: 'tag-fill', transform: 'translate(-12 -12)' },
  tags: {
    code: 0xe0f8,
    drawing: 'tag-fill',
    transform: 'translate(-14 14) scale(.87)',
    addition:
      'M145 30a10 10 0 0 1 14 0L234 105a30 30 0 0 1 0 42L167 214a10 10 0 0 1-14-14L220 133a10 10 0 0 0 0-14L145 44a10 10 0 0 1 0-14z',
  },
  login: { code: 0xe740, drawing: 'sign-in-bold', transform: 'translate(16)' },
  logout: { code: 0xe741, drawing: 'sign-out-bold', transform: 'translate(-8)' },
  '01-cancel': { code: 0xe800, drawing: 'x' },
  'thumbs-up': { code: 0xe801, drawing: 'thumbs-up-fill', transform: 'translate(0 12)' },
  '02-cancel': { code: 0xe802, drawing: 'x-bold', transform: 'translate(-32 -32) scale(1.25)' },
  '05-cancel': { code: 0xe803, drawing: 'x-square-fill' },
  'bookmark-empty': { code: 0xf097, drawing: 'bookmark-simple-bold', transform: 'translate(0 -4)' },
  'paper-plane-empty': { code: 0xf1d9, drawing: 'paper-plane-tilt-bold', transform: 'translate(8 -8)' },
  '03-cancel': { code: 0x1f44d, drawing: 'x-circle-fill' },
  'thumbs-down': { code: 0x1f44e, drawing: 'thumbs-down-fill', transform: 'translate(0 -12)' },
  floppy: { code: 0x1f4be, drawing: 'floppy-disk-back-fill' },
  calendar: { code: 0x1f4c5, drawing: 'calendar-dots-bold', transform: 'translate(0 8)' },
  phone: { code: 0x1f4de, drawing: 'phone-fill', transform: 'translate(-4 4)' },
};

/**
 * These go into a second font because their codes are taken in the first: 0xe800 is also
 * "01-cancel", 0xe801 also "thumbs-up". The names must still differ from those in signs, as both
 * tables share one class prefix. In SVG y grows downwards, so -8 lifts the caret that points down.
 */
export const arrows: Readonly<Record<string, Sign>> = {
  '2-down-open': { code: 0xe800, drawing: 'caret-down-bold', transform: 'translate(0 -8)' },
  '2-up-open': { code: 0xe801, drawing: 'caret-up-bold', transform: 'translate(0 8)' },
};
