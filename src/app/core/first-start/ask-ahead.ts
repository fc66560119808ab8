import { requestHeaders, startRequest } from '../api/start-request';
import { readOrganizations } from '../start/read-organizations';
import { detectBrowser, detectSystemVersion } from '../platform/browser-name';
import { storeName } from '../platform/browser-store';
import { measureScreen } from '../platform/screen-size';
import { randomGuid } from '../storage/random-guid';
import { hasOrganization } from '../start/has-organization';
import { backendUrl, withStartDefaults } from '../start/start-globals';
import { questionKey } from './first-start';

// The build puts this file into the host page. A new customer would wait for the app's scripts first and for two
// answers of the backend after them; this way the answers come while the scripts still load. Whatever does not fit
// here is left to the app, which asks for all that it does not find.

const page = withStartDefaults(window);

/** Whoever comes back sees his last main page at once, and may be logged in. */
async function isNewDevice(): Promise<boolean> {
  const stores = await indexedDB.databases();
  // The messenger's script, which tells whose store it is, has not come yet.
  return !stores.some(({ name }) => name?.startsWith(storeName('NativeStorage')));
}

function isPlainStart(): boolean {
  if (!hasOrganization(page)) return false;
  const { hash, search } = page.location;
  const isOnMainPage = ['', '#/', '#/main'].includes(hash);
  return (
    isOnMainPage && !search && !('Capacitor' in page) && readOrganizations(page.ORGANIZATIONS).length === 1
  );
}

function askAhead(): void {
  const token = randomGuid();
  const [browserName, browserVersion] = detectBrowser(page.navigator);
  const device = {
    platform: 'web' as const,
    version: detectSystemVersion(page.navigator),
    browserName,
    browserVersion,
    ...measureScreen(page, false),
  };
  const answers = new Map<string, Promise<object>>();
  const ask = (operation: string, body: object): Promise<object> => {
    const url = (page.LIVERELOAD ? page.API_URL : backendUrl) + operation;
    const answer = fetch(url, {
      method: 'POST',
      headers: { ...requestHeaders(page, device, token), 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    }).then((response) => {
      if (!response.ok) throw new Error(response.statusText);
      return response.json() as Promise<object>;
    });
    answers.set(questionKey(url, token, body), answer);
    return answer;
  };
  // The backend has to know the device before it shows it anything.
  ask('app-start', startRequest(page, device, token, true))
    .then((answer: { success?: boolean; app_settings?: { main_page_type?: unknown } }) => {
      // Where the catalogue comes first, nobody sees the main page.
      if (answer.success && Number(answer.app_settings?.main_page_type) !== 2) return ask('main-page', {});
      return undefined;
    })
    // The app asks again, and tells the customer if that fails too.
    .catch(() => undefined);
  page.FIRST_START = { token, answers };
}

if (isPlainStart()) {
  isNewDevice()
    .then((isNew) => isNew && askAhead())
    // Some browsers do not tell, or keep nothing for this page.
    .catch(() => undefined);
}
