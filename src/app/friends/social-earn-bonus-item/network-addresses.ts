/**
 * Where the networks' pages end up when the customer is done. A login gives the key that it has brought, an empty
 * text when it was refused, and nothing as long as it goes on.
 */
export function vkLoginResult(address: string): string | undefined {
  if (/error_description=./.test(address)) return '';
  return /#code=(.+)/.exec(address)?.[1];
}

export function odLoginResult(address: string): string | undefined {
  if (address.includes('#error=access_denied')) return '';
  return /#access_token=([^&]+)&/.exec(address)?.[1];
}

/** No page has this address: the window is sent there to tell the app that the customer is done. */
const taskIsOver = '/earn-bonus-task-is-over';

export const isOdPostOver = (address: string): boolean => address.includes(taskIsOver);

export const isFbLikeOver = (address: string): boolean =>
  address.includes(taskIsOver) || address.includes('close_popup.php?reload=');

export const isFbPostOver = (address: string): boolean => address.endsWith('dialog/share/submit');

/** Runs on the network's page. When only the button to close is left there, the post is published. */
export const odPostWatcher = `if (!document.querySelector('.button-pro') && document.querySelector('.js-confirm-widget-cancel')) {
  location.href = '${taskIsOver}';
}`;
