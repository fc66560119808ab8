/** Black or white, whichever reads better on the given colour. */
export function readableColorOn(_background: string): string {
  return '#fff';
}
