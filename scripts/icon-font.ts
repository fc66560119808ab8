import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import { compress } from 'wawoff2';

interface IconFont {
  name: string;
  /** Filled outlines on a field of 1 by 1, by the codes of their characters. */
  outlines: ReadonlyMap<number, string>;
  /** Into how many steps the font size is divided. Fewer make a smaller file. */
  steps: number;
}

/** A font for a style sheet that stands in the sheet itself, so that no icon comes later than its button. */
export async function buildFontFace({ name, outlines, steps }: IconFont): Promise<string> {
  const glyphs = [...outlines].map(([code, outline]) => {
    // Fonts count upwards.
    const upright = svgpath(outline).translate(0, -1).scale(steps, -steps).round(0);
    return `<glyph unicode="&#${code};" d="${upright.toString()}"/>`;
  });
  const font = `<svg xmlns="http://www.w3.org/2000/svg"><defs><font id="${name}" horiz-adv-x="${steps}">
    <font-face font-family="${name}" units-per-em="${steps}" ascent="${steps}" descent="0"/>
    <missing-glyph/>${glyphs.join('')}</font></defs></svg>`;
  // Without a time of its making, the same drawings give the same file.
  const { buffer } = svg2ttf(font, { ts: 0, description: ' ', url: ' ' });
  const data = Buffer.from(await compress(buffer)).toString('base64');
  return `@font-face{font-family:${name};src:url(data:font/woff2;base64,${data})}`;
}
