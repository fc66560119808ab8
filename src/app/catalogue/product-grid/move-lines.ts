/** A part of a long list, the last line not included. */
export interface Lines {
  first: number;
  last: number;
}

interface Place {
  /** Where the list begins, from the top of the screen. */
  top: number;
  /** Where each line begins, from the top of the list, and where the last one ends. */
  edges: readonly number[];
  screenHeight: number;
}

/**
 * Which lines to draw next. Those on the screen come at once; of those up to one screen away only one more at each
 * end, since a slow phone has no time for all of them between two frames.
 */
export function moveLines({ first, last }: Lines, { top, edges, screenHeight }: Place): Lines {
  const between = (from: number, to: number): Lines => {
    const end = edges.findIndex((edge) => edge >= to - top);
    return {
      first: Math.max(
        edges.findLastIndex((edge) => edge <= from - top),
        0,
      ),
      last: end < 0 ? edges.length - 1 : end,
    };
  };
  const seen = between(0, screenHeight);
  const near = between(-screenHeight, 2 * screenHeight);
  if (near.first === near.last) return { first: 0, last: 0 };
  const isJump = first === last || last <= near.first || first >= near.last;
  if (isJump && seen.first < seen.last) return seen;
  const drawn = isJump ? seen : { first, last };
  return {
    first: Math.min(seen.first, Math.max(near.first, drawn.first - 1)),
    last: Math.max(seen.last, Math.min(near.last, drawn.last + 1)),
  };
}
