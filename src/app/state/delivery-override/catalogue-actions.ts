import { BlockActionCode } from '../../core/start/block-action-code';

const CATALOGUE_ACTIONS: readonly string[] = [
  BlockActionCode.SHOP,
  BlockActionCode.SHOP_GROUP,
  BlockActionCode.SHOP_PRODUCT,
];

/** Whether a tap on the main page leads into a showcase. */
export function isCatalogueAction(code: string): boolean {
  return CATALOGUE_ACTIONS.includes(code);
}
