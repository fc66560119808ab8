import { clear, createStore, del, get, keys, set } from 'idb-keyval';
import { awakeFor } from './awake-for';
import { messengerAccount } from './telegram-web-app';

type Soon<Value> = Value | Promise<Value>;

/** Keeps texts under keys. A `Map` fits, too. */
export interface BrowserStore {
  get(key: string): Soon<string | undefined>;
  set(key: string, text: string): Soon<unknown>;
  delete(key: string): Soon<unknown>;
  clear(): Soon<void>;
  keys(): Soon<Iterable<string>>;
}

/**
 * How long the start waits for the browser's store. Another tab may hold it for some seconds, and without it a regular
 * customer would be a stranger. One that has not answered by then never will.
 */
const OPENING_S = 10;

/**
 * Several apps may be served from folders of one site, to all of which the browser gives one storage. A messenger's
 * accounts share it, too, and each is a customer of his own.
 */
export const storeName = (name: string): string =>
  `${name} ${new URL('.', document.baseURI).pathname}${messengerAccount(window)}`;

/**
 * Opens a store of the browser. It is IndexedDB, because the few megabytes of the simpler kind fill up
 * with stored answers. Some browsers deny it to a page inside another site: there the app still works,
 * but forgets everything when it is closed.
 */
export async function openBrowserStore(name: string): Promise<BrowserStore> {
  try {
    const store = createStore(storeName(name), 'values');
    await Promise.race([keys(store), awakeFor(OPENING_S).then(() => Promise.reject(new Error('No answer')))]);
    return {
      get: (key) => get<string>(key, store),
      set: (key, text) => set(key, text, store),
      delete: (key) => del(key, store),
      clear: () => clear(store),
      keys: () => keys<string>(store),
    };
  } catch (error) {
    console.warn('The browser keeps nothing for this page', error);
    return new Map<string, string>();
  }
}
