import { MenuAction } from './menu-action';

/**
 * Takes away the sheet or drawer in which a button was tapped, and does what that stands for. Another site opens first:
 * browsers allow its window only straight from the tap.
 */
export async function makeWayAndFollow(
  action: string,
  makeWay: () => Promise<unknown>,
  follow: () => void,
): Promise<void> {
  const isOutside = action === MenuAction.URL_EXTERNAL;
  if (isOutside) follow();
  await makeWay();
  if (!isOutside) follow();
}
