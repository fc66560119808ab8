/**
 * Builds country flags as fragments of SVG markup without an outer svg element. Flags of equal
 * horizontal bands come from `stripes`, which divides the height of 40 by the number of colours:
 * three give bands 13.33 high at y 0, 13.33 and 26.67. The others, with unequal bands or figures,
 * are written out in full.
 */
const stripes = (...colors: string[]) =>
  colors
    .map(
      (color, i) =>
        `<rect y="${(i * 40) / colors.length}" width="60" height="${40 / colors.length}" fill="${color}"/>`,
    )
    .join('');

/** Flags for the country choice of phone fields, 60 × 40. */
export const flags = {
  ru: stripes('#fff', '#2a55c8', '#d8352a'),
  kz: `<rect width="60" height="40" fill="#19b0c4"/><circle cx="30" cy="18" r="9" fill="#ffd43b"/><path d="M16 26c8 8 20 8 28 0" fill="none" stroke="#ffd43b" stroke-width="3"/>`,
  by: `<rect width="60" height="27" fill="#d1303a"/><rect y="27" width="60" height="13" fill="#2e9b4f"/><rect width="7" height="40" fill="#fff"/><path d="M3.500 2v36" stroke="#d1303a" stroke-width="3" stroke-dasharray="3 3"/>`,
  am: stripes('#d8352a', '#2a55c8', '#f5a623'),
  ge: `<rect width="60" height="40" fill="#fff"/><path d="M26 0h8v40h-8zM0 16h60v8H0z" fill="#e02f3c"/>`,
} as const;
