import type { BlockStyle, MainPageBlock } from '../../state/main-page/main-page.records';

export const px = (value: number | undefined): string => `${value ?? 0}px`;

/** The place of a block on the page. Pictures that reach the edges of the screen have no round corners. */
export function frameCss({ marginVertical, marginHorizontal }: BlockStyle = {}): string {
  return `.element {
    margin: ${px(marginVertical)} ${px(marginHorizontal)};
    --block-radius: ${marginHorizontal ? 'var(--radius-16)' : px(0)};
  }`;
}

/** What the frame leaves of the screen for the block's pictures. */
export function blockWidth(
  screenWidth: number,
  { marginHorizontal = 0, borderWidthHorizontal = 0 }: BlockStyle = {},
): number {
  return screenWidth - 2 * marginHorizontal - 2 * borderWidthHorizontal;
}

export function aspectOf({ width = 0, height = 0 }: MainPageBlock['image_param'] = {}): number {
  return width && height ? width / height : 2;
}

/** The size of one of several pictures in a row. */
export function pictureSize(
  screenWidth: number,
  { style, image_param }: MainPageBlock,
  { slidesPerView, spaceBetween }: { slidesPerView: number; spaceBetween: number },
): { width: number; height: number } {
  const width = Math.round(blockWidth(screenWidth, style) / slidesPerView - spaceBetween);
  return { width, height: Math.round(width / aspectOf(image_param)) };
}
