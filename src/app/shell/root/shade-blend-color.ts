/**
 * Mixes two colours given as hex or rgb() text. Both are read into the same shape, three channels
 * from 0 to 255 and an alpha from 0 to 1, mixed channel by channel, and written back as hex or
 * rgb(). An alpha of null means that the text named none, which is not the same as 1: the result
 * then names none either. Readers return null for a text of the wrong length or number of parts,
 * and the blend passes that on as undefined.
 */
interface Rgba {
  readonly channels: readonly [number, number, number];
  readonly alpha: number | null;
}

/**
 * Length alone tells the forms apart: the longest hex form, #rrggbbaa, has 9 characters, the
 * shortest rgb form, rgb(0,0,0), has 10.
 */
const isRgbForm = (colour: string): boolean => colour.length > 9;

function readRgbForm(colour: string): Rgba | null {
  const parts = colour.split(',');
  if (parts.length < 3 || parts.length > 4) return null;
  // Cuts off "rgba(" or "rgb(". The closing bracket needs no care, as parseInt and parseFloat stop
  // at it.
  const red = parts[0].slice(parts[0][3] === 'a' ? 5 : 4);
  return {
    channels: [parseInt(red, 10), parseInt(parts[1], 10), parseInt(parts[2], 10)],
    alpha: parts.length === 4 ? parseFloat(parts[3]) : null,
  };
}

function readHexForm(colour: string): Rgba | null {
  if (![4, 5, 7, 9].includes(colour.length)) return null;
  // The forms with 3 or 4 digits double each one: #a1c is read as aa11cc.
  const short = colour.length < 6;
  const digits = short ? [...colour.slice(1)].map((digit) => digit + digit).join('') : colour.slice(1);
  const byte = (index: number) => parseInt(digits.slice(index * 2, index * 2 + 2), 16);
  // Maps 0 to 255 onto 0 to 1 with three decimals: 80 in hex is 128, and 128 / 0.255 rounds to
  // 502, so 0.502.
  return {
    channels: [byte(0), byte(1), byte(2)],
    alpha: digits.length === 8 ? Math.round(byte(3) / 0.255) / 1000 : null,
  };
}

const read = (colour: string): Rgba | null => (isRgbForm(colour) ? readRgbForm(colour) : readHexForm(colour));

const hexByte = (value: number): string => value.toString(16).padStart(2, '0');

function blendAlpha(first: number | null, second: number | null, share: number): number | null {
  // If just one colour has an alpha, it is taken whole, whatever the share.
  if (first === null) return second;
  return second === null ? first : first * (1 - share) + second * share;
}

/**
 * Moves a colour towards another one, or towards black (negative share) or white.
 * Light adds up by the squares of the channels, which keeps mixed colours from looking dull.
 */
export function shadeBlendColor(
  share: number,
  from: string,
  to?: string,
  linear = false,
): string | undefined {
  if (Number.isNaN(share) || share < -1 || share > 1) return undefined;
  if (typeof from !== 'string' || !/^[r#]/.test(from)) return undefined;

  // The target 'c' is no colour but asks for the other notation: hex comes out as rgb and the
  // other way round. The mixing then goes towards black or white. With a real target, the target's
  // notation decides.
  const target = to && to !== 'c' ? to : null;
  const toRgbForm = target ? isRgbForm(target) : to === 'c' ? !isRgbForm(from) : isRgbForm(from);
  const first = read(from);
  const edge = share < 0 ? 0 : 255;
  const second: Rgba | null = target ? read(target) : { channels: [edge, edge, edge], alpha: null };
  if (!first || !second) return undefined;

  const part = Math.abs(share);
  const channels = first.channels.map((value, index) => {
    const other = second.channels[index];
    // For #000 with a share of 0.02 towards white, the squares give the root of 0.02 * 65025,
    // about 36 or 24 in hex. The linear way would give only 5.
    return linear
      ? Math.round((1 - part) * value + part * other)
      : Math.round(Math.sqrt((1 - part) * value ** 2 + part * other ** 2));
  });
  const alpha = blendAlpha(first.alpha, second.alpha, part);

  if (toRgbForm) {
    const alphaText = alpha === null ? '' : `,${Math.round(alpha * 1000) / 1000}`;
    return `rgb${alpha === null ? '' : 'a'}(${channels.join(',')}${alphaText})`;
  }
  return `#${channels.map(hexByte).join('')}${alpha === null ? '' : hexByte(Math.round(alpha * 255))}`;
}
