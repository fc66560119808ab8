/** Width of the app's column on wider screens. */
const MAX_WIDTH = 800;

/** The room that the app has. */
export function measureScreen(
  { document, screen }: Pick<Window, 'document' | 'screen'>,
  isNative: boolean,
): { width: number; height: number } {
  return {
    width: Math.min(screen.width, MAX_WIDTH),
    height: (!isNative && document.body.clientHeight) || screen.height,
  };
}
