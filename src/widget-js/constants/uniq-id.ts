/** Begins every class and id that the engine writes, so that none meets one of the page around it. */
export const UNIQ_ID = 'd2lkz2v0';

/** Class names of the engine's own: "button icon" becomes "d2lkz2v0-button d2lkz2v0-icon". */
export function uniq(names: string): string {
  return names
    .split(' ')
    .map((name) => `${UNIQ_ID}-${name}`)
    .join(' ');
}
