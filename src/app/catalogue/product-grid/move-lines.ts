/** A part of a long list, the last line not included. */
export interface Lines {
  first: number;
  last: number;
}

interface Place {
  /** Where the list begins, from the top of the screen. */
  top: number;
  count: number;
  lineHeight: number;
  screenHeight: number;
}

/**
 * Which lines to draw next. Those on the screen come at once; of those up to one screen away only one more at each
 * end, since a slow phone has no time for all of them between two frames.
 */
export function moveLines({ first, last }: Lines, { top, count, lineHeight, screenHeight }: Place): Lines {
  const lineAt = (y: number) => Math.min(Math.max((y - top) / lineHeight, 0), count);
  const seen = { first: Math.floor(lineAt(0)), last: Math.ceil(lineAt(screenHeight)) };
  const near = { first: Math.floor(lineAt(-screenHeight)), last: Math.ceil(lineAt(2 * screenHeight)) };
  if (near.first === near.last) return { first: 0, last: 0 };
  const isJump = first === last || last <= near.first || first >= near.last;
  if (isJump && seen.first < seen.last) return seen;
  const drawn = isJump ? seen : { first, last };
  return {
    first: Math.min(seen.first, Math.max(near.first, drawn.first - 1)),
    last: Math.max(seen.last, Math.min(near.last, drawn.last + 1)),
  };
}
