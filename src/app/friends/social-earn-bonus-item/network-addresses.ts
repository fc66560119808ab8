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

/** No page stands there: the window is only sent to it to say that the customer is done. */
const taskIsOver = '/earn-bonus-task-is-over';

export const isOdPostOver = (address: string): boolean => address.includes(taskIsOver);

export const isFbLikeOver = (address: string): boolean =>
  address.includes(taskIsOver) || address.includes('close_popup.php?reload=');

export const isFbPostOver = (address: string): boolean => address.endsWith('dialog/share/submit');

/** Runs on the network's page. With the button to publish gone, the one to close means that it is over. */
export const odPostWatcher = `if (!document.querySelector('.button-pro') && document.querySelector('.js-confirm-widget-cancel')) {
  location.href = '${taskIsOver}';
}`;
