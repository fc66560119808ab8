/** By then a page that has no title gets none. */
const PATIENCE_MS = 5000;

/**
 * Tells the title of a page: at once, or as soon as it has come with the page's data. The function that comes back
 * ends the waiting, for a page that the customer leaves before.
 */
export function whenTitled(page: Element | undefined, tell: (title: string) => void): () => void {
  const place = page?.querySelector('ion-title');
  const isLoading = () => !!place?.querySelector('.skeleton');
  const finish = () => {
    clearTimeout(timer);
    observer.disconnect();
    tell(place?.textContent.trim() ?? '');
    tell = () => undefined;
  };
  const observer = new MutationObserver(() => isLoading() || finish());
  const timer = setTimeout(finish, PATIENCE_MS);
  if (place && isLoading()) observer.observe(place, { childList: true, subtree: true });
  else finish();
  return finish;
}
