import {
  type UseStore,
  clear,
  createStore,
  delMany,
  get as stored,
  keys as storedKeys,
  set as store,
} from 'idb-keyval';
import type { DemoApp, DemoOrder, Device, DeviceState } from '../../demo-backend/control.ts';
import type { Fault } from '../../demo-backend/world.ts';
import { BuiltInDictionary } from '../../src/app/core/texts/built-in-dictionary.ts';
import { DeliveryOrderStatusKeys } from '../../src/app/history/order-status/order-status.ts';
import { randomGuid } from '../../src/app/core/storage/random-guid.ts';
import { offerBrands, showBrand } from './brands.ts';
import { control } from './control.ts';
import { refreshTables, tableLink } from './tablet.ts';
import { playWidget, widgetList } from './widgets.ts';

const $ = <Kind extends HTMLElement>(id: string) => document.getElementById(id) as Kind;
const frame = $<HTMLIFrameElement>('frame');
const phone = $('phone');

const pause = (ms: number) => new Promise((later) => setTimeout(later, ms));

// ---- the backend

let noticeTimer = 0;
function say(text: string): void {
  $('notice').textContent = text;
  clearTimeout(noticeTimer);
  noticeTimer = window.setTimeout(() => ($('notice').textContent = ''), 4000);
}

/** Runs what a control asks for and shows why it was refused. */
function when(id: string, event: string, work: (event: Event) => Promise<void> | void): void {
  $(id).addEventListener(event, (happened) => {
    happened.preventDefault();
    Promise.resolve()
      .then(() => work(happened))
      .catch((error: unknown) => say(error instanceof Error ? error.message : String(error)));
  });
}

const chosen = (name: string) =>
  document.querySelector<HTMLInputElement>(`input[name="${name}"]:checked`)?.value;
const field = (form: string, name: string) =>
  ($<HTMLFormElement>(form).elements.namedItem(name) as HTMLInputElement).value;

// ---- the app in its phone

let deviceStore: UseStore;
let apps: DemoApp[] = [];
let app!: DemoApp;
const appOf = (id: string) => apps.find(({ organizations }) => organizations[0].id === id);

/** Opens a brand on a phone that has been in use: a new one would ask for the city before it shows anything. */
async function openBrand(brand: DemoApp): Promise<void> {
  app = brand;
  const [{ id }, ...otherRegions] = app.organizations;
  // Where the app keeps its data in a browser: each folder of the site has its own, and each guest of the mini-app host.
  deviceStore = createStore(`NativeStorage /app/${id}/${$<HTMLSelectElement>('mini-app').value}`, 'values');
  if (!otherRegions.length && !(await device())) await store(`${id}_token${id}`, randomGuid(), deviceStore);
  const known = await device();
  if (known) await control('choose-city', known);
  if (app === brand) openApp();
}

function openApp(query = ''): void {
  knownMessage = undefined;
  phone.style.setProperty('--shade', '1');
  $('bar').style.background = app.header;
  $('bar').style.color = app.onHeader;
  showBrand(app);
  $('closed').hidden = true;
  const clock = $<HTMLInputElement>('clock-start').value;
  frame.dataset.device = JSON.stringify({
    platform: chosen('platform'),
    width: 390,
    height: frame.clientHeight,
    clock,
    animatedSplash: $<HTMLInputElement>('splash').checked,
    ...($<HTMLInputElement>('contacts').checked && {
      answers: { 'Contacts.checkPermissions': { contacts: 'denied' } },
    }),
  });
  // The mini-app host signs who its guest is; the demo backend takes this word for a signature.
  const guest = $<HTMLSelectElement>('mini-app').value;
  frame.dataset.miniApp = guest && `user=${encodeURIComponent(`{"id":${guest}}`)}&hash=demo`;
  void showWays();
  const address = `/app/${app.organizations[0].id}/`;
  $<HTMLAnchorElement>('whole').href = address;
  frame.src = address + query;
}

function tell(device: string, value?: unknown): void {
  frame.contentWindow?.postMessage({ device, value }, location.origin);
}

/** The app keeps one token for each region under the name of the organisation it was opened for. */
async function device(): Promise<Device | null> {
  const keys = await storedKeys<string>(deviceStore);
  const prefix = `${app.organizations[0].id}_token`;
  const key = keys.findLast((name) => name.startsWith(prefix) && name.length > prefix.length);
  const token = key && (await stored<string>(key, deviceStore));
  return token ? { organizationId: key.slice(prefix.length), token } : null;
}

async function currentDevice(): Promise<Device> {
  // Whoever is quicker than the app's first start has not done anything wrong.
  for (const giveUpAt = Date.now() + 8000; Date.now() < giveUpAt; await pause(200)) {
    const found = await device();
    if (found) return found;
  }
  throw new Error('Приложение ещё не запустилось: загляните в телефон');
}

when('brands', 'change', ({ target }) => {
  const id = (target as HTMLInputElement | HTMLSelectElement).value;
  location.hash = id;
  return openBrand(appOf(id)!);
});
when('platform', 'change', () => openApp());
when('clock-start', 'change', () => openApp());
when('mini-app', 'change', () => openBrand(app));
when('splash', 'change', () => openApp());
when('contacts', 'change', () => openApp());
when('restart', 'click', () => openApp());
when('reopen', 'click', () => openApp());
when('forget', 'click', async () => {
  const own = (await storedKeys<string>(deviceStore)).filter((key) =>
    key.startsWith(app.organizations[0].id),
  );
  await delMany(own, deviceStore);
  openApp();
});

// ---- what happens to a phone

const tellNetwork = () => {
  $('signal').textContent = { ok: '5G', slow: 'E', offline: 'Нет сети' }[chosen('network') ?? 'ok'] ?? '';
  tell('network', chosen('network'));
};
when('network', 'change', tellNetwork);
// Read by the app's frame each time that it asks for the position.
const tellPlace = () => void (frame.dataset.place = $<HTMLSelectElement>('place').value);
tellPlace();
when('place', 'change', tellPlace);
frame.addEventListener('load', tellNetwork);
when('back', 'click', () => tell('back'));
when('background', 'click', () => {
  const isHidden = phone.classList.toggle('background');
  $('background').ariaPressed = String(isHidden);
  tell('App.appStateChange', { isActive: !isHidden });
});
when('link', 'submit', () => tell('App.appUrlOpen', { url: field('link', 'url') }));
// ---- the tables

/** What lies before the camera: the app's own scanner reads it. */
const showTableCode = () => {
  const code = tableLink(app);
  frame.dataset.code = code;
  tell('BarcodeScanner.scan', { barcodes: [{ rawValue: code }] });
};
when('table', 'change', showTableCode);
frame.addEventListener('load', showTableCode);
// The phone's own camera opens the link where the phone has the app, else in its browser.
when('scan', 'click', () => {
  const url = tableLink(app);
  if (chosen('platform') === 'web') openApp(new URL(url).search);
  else tell('App.appUrlOpen', { url });
});

// The store always has a newer version; it is only downloaded when this is pressed.
frame.addEventListener('load', () =>
  tell('AppUpdate.getAppUpdateInfo', {
    currentVersionCode: '77',
    availableVersionCode: '78',
    updateAvailability: 2,
    immediateUpdateAllowed: true,
    flexibleUpdateAllowed: true,
  }),
);
when('downloaded', 'click', () => tell('AppUpdate.onFlexibleUpdateStateChange', { installStatus: 11 }));
when('push', 'submit', async () => {
  await control('push', { ...(await currentDevice()), text: field('push', 'text') });
});
when('tap-push', 'click', () => tell('PushNotifications.pushNotificationActionPerformed', {}));

// ---- what happens to a server

const disturbances: Record<string, Fault[]> = {
  fine: [],
  slow: [{ operation: '*', delay: 6000 }],
  proxy: [{ operation: '*', status: 503, proxyOnly: true }],
  down: [{ operation: '*', status: 503 }],
};
async function disturb(): Promise<void> {
  const refusal: Fault[] = $<HTMLInputElement>('logout').checked ? [{ operation: '*', status: 401 }] : [];
  await control('faults', { faults: [...refusal, ...disturbances[chosen('server') ?? 'fine']] });
}
when('server', 'change', disturb);
when('logout', 'change', disturb);
when('update', 'change', async ({ target }) => {
  await control('settings', { majorAppVersion: (target as HTMLInputElement).checked ? 78 : null });
});
const strict = $<HTMLInputElement>('strict');
when('strict', 'change', async () => {
  await control('settings', { manner: strict.checked ? 'strict' : 'kind' });
  // What the phones remember is known by other ids there.
  for (const { name = '' } of await indexedDB.databases())
    if (name.startsWith('NativeStorage /app/')) await clear(createStore(name, 'values'));
  await openBrand(app);
});

const ways = [...$('ways').querySelectorAll('input')];
async function showWays(changed = {}): Promise<void> {
  const settings = await control('login-settings', { organizationId: app.organizations[0].id, ...changed });
  for (const way of ways) way.checked = !!settings[way.name as keyof typeof settings];
}
when('ways', 'change', ({ target }) => {
  const { name, checked } = target as HTMLInputElement;
  return showWays({ [name]: checked });
});

// ---- the customer

let customer: DeviceState | undefined;
let knownMessage: string | undefined;
/** Whoever wrote it, a push service would tell the phone now. */
function announce(message: DeviceState['message'] = null): void {
  if (message && knownMessage && message.id !== knownMessage)
    tell('PushNotifications.pushNotificationReceived', { title: app.name, body: message.text, data: {} });
  knownMessage = message?.id;
}

const groupList = $<HTMLSelectElement>('group');
async function refreshCustomer(): Promise<void> {
  const found = await device();
  customer = found ? await control('session', found) : undefined;
  announce(customer?.message);
  const known = customer?.customer;
  $('customer').textContent = known
    ? `${known.name || known.phone || known.email}, ${known.group}, бонусов: ${known.balance}`
    : 'Постоянная гостья с бонусами, картой и прошлыми заказами';
  $('login').hidden = !!known;
  $('wallet').hidden = !known;
  const order = orderUnderWay();
  $('kitchen').textContent = order
    ? `Заказ ${order.code}: ${statusName(order)}`
    : 'Закажите что-нибудь в телефоне, и кухня увидит заказ здесь.';
  if (!customer || !known) return;
  const { groups } = customer;
  const shown = [...groupList.options].map(({ value }) => value);
  // An open list would close under the hand when it is made anew.
  if (String(shown) !== String(groups)) {
    groupList.replaceChildren(...groups.map((group) => new Option(group, group)));
  }
  groupList.value = known.group;
  $<HTMLSelectElement>('cards').value = String(known.cards.length);
}
const orderUnderWay = () =>
  customer?.orders.find(({ status }) => !['completed', 'cancelled'].includes(status));
/** In the words of the app. */
const statusName = ({ status }: DemoOrder) =>
  BuiltInDictionary[DeliveryOrderStatusKeys.get(status) ?? 'order.statuses.default'].toLowerCase();

when('login', 'click', async () => {
  await control('login', { ...(await currentDevice()), phone: '79001112233' });
  // The backend knows her now; the app has to find at its next start that she has logged in.
  await store(`${app.organizations[0].id}_isClientBuyerLogin`, 'true', deviceStore);
  openApp();
  await refreshCustomer();
  // Its button is gone, and the way goes on in the phone.
  frame.focus({ preventScroll: true });
  phone.scrollIntoView({ block: 'nearest' });
});
when('group', 'change', async () => {
  // Meanwhile the list may show again what the backend still knows.
  const group = groupList.value;
  await control('customer', { ...(await currentDevice()), group });
  openApp();
});
when('cards', 'change', async ({ target }) => {
  const cards = Number((target as HTMLSelectElement).value);
  await control('customer', { ...(await currentDevice()), cards });
});
when('till', 'submit', async () => {
  const receipt = await control('till', { code: field('till', 'code'), sum: Number(field('till', 'sum')) });
  const card = receipt.card ? ` с карты ${receipt.card}` : '';
  say(`${receipt.customer}: оплачено ${receipt.paid} ₽${card}, начислено ${receipt.earned}`);
});
when('order', 'click', async () => {
  const { code } = await control('order', { ...(await currentDevice()), type: 'takeaway' });
  say(`Заказ ${code} принят`);
  await refreshCustomer();
});
when('advance', 'click', async () => {
  await refreshCustomer();
  const order = orderUnderWay();
  if (!order) throw new Error('Нет заказа в работе');
  const { orderId } = order;
  const moved = await control('order-status', { ...(await currentDevice()), orderId });
  say(`Заказ ${moved.code}: ${statusName(moved)}. Телефон узнает об этом за полминуты`);
  await refreshCustomer();
});

when('widget-ways', 'click', ({ target }) => {
  const { name } = target as HTMLButtonElement;
  return name ? playWidget(frame, name) : undefined;
});

// ---- what the app sends

function entry(text: string, note: string): HTMLLIElement {
  const item = document.createElement('li');
  item.append(text, Object.assign(document.createElement('small'), { textContent: note }));
  return item;
}

const time = (at: number) => new Date(at).toLocaleTimeString('ru');

let shownMessage = -1;
async function refreshMessages(): Promise<void> {
  const messages = await control('messages', {});
  const newest = messages[0]?.id ?? 0;
  if (newest === shownMessage) return;
  shownMessage = newest;
  $('messages').replaceChildren(
    ...messages.map(({ at, to, text, code }) => {
      const item = entry(text, `${to}, ${time(at)}`);
      if (code) {
        const copy = Object.assign(document.createElement('button'), {
          textContent: code,
          title: 'Скопировать',
        });
        copy.addEventListener('click', () => void navigator.clipboard.writeText(code));
        item.prepend(copy);
      }
      return item;
    }),
  );
}

const phoneTime = () => (frame.contentWindow as unknown as typeof globalThis).Date.now();

/** Marketing hears of some things seconds after they have happened: they stand where they belong. */
function showEvent(name: string, value: unknown, at = Date.now()): void {
  const text = value === undefined ? name : `${name} ${JSON.stringify(value)}`;
  const item = entry(text, time(at));
  // The app tells whole seconds.
  const second = Math.floor(at / 1000);
  item.dataset.second = String(second);
  const list = $('events');
  const earlier = [...list.querySelectorAll('li')].find(({ dataset }) => Number(dataset.second) <= second);
  list.insertBefore(item, earlier ?? null);
  while (list.childElementCount > 200) list.lastElementChild?.remove();
}

let shownEvent = 0;
async function refreshEvents(): Promise<void> {
  const events = await control('events', {});
  const newest = events.at(-1)?.id ?? 0;
  // A server that was started anew counts from the beginning.
  if (newest < shownEvent) shownEvent = 0;
  const clockShift = phoneTime() - Date.now();
  for (const { id, event } of events) if (id > shownEvent) showMarketingEvent(event, clockShift);
  shownEvent = newest;
}

/** What every event says of phone and browser would bury what this one tells. */
function showMarketingEvent(event: Record<string, unknown>, clockShift: number): void {
  const { ecom_event_name, ecom_visit_url, ecom_visitor_date_time, visitor, widget_data } = event;
  const { code = '', payload = event.payload } = (event.payload ?? {}) as Record<string, unknown>;
  const what = ecom_event_name === 'ecom_visit' ? String(ecom_visit_url).split('#')[1] : code;
  showEvent(
    `Маркетинг: ${String(ecom_event_name)} ${String(what)}`,
    payload ?? visitor ?? widget_data,
    // The phone's clock may have been changed since.
    Math.min(Date.parse(String(ecom_visitor_date_time)) - clockShift, Date.now()),
  );
}

/** What every start asks of a phone tells nothing. */
const quiet = /^(Preferences|Network|Device|SafeArea|StatusBar|SplashScreen|Keyboard)\./;

window.addEventListener(
  'message',
  ({ source, data }: MessageEvent<{ deviceCall?: string; value?: unknown }>) => {
    if (source !== frame.contentWindow || !data.deviceCall) return;
    const { deviceCall, value } = data;
    if (deviceCall === 'App.exitApp') {
      frame.src = 'about:blank';
      $('closed').hidden = false;
    } else if (deviceCall === 'StatusBar.setBackgroundColor') {
      $('bar').style.background = (value as { color: string }).color.replace(/^#?/, '#');
    } else if (deviceCall === 'StatusBar.setStyle') {
      // The style names the background that the clock stands on.
      $('bar').style.color = (value as { style: string }).style === 'LIGHT' ? 'var(--ink)' : '';
    } else if (deviceCall === 'ScreenBrightness.setBrightness') {
      phone.style.setProperty('--shade', String(0.6 + 0.4 * (value as { brightness: number }).brightness));
    }
    if (!quiet.test(deviceCall)) showEvent(deviceCall, value);
  },
);

const [offered, widgets, , settings] = await Promise.all([
  control('organizations', {}),
  control('widgets', {}),
  // The switches show a server in good health, and after a reload of this page it may have been left ill.
  disturb(),
  control('settings', { majorAppVersion: null }),
]);
apps = offered;
strict.checked = settings.manner === 'strict';
offerBrands(apps);
widgetList.replaceChildren(...widgets.map(({ hash, name }) => new Option(name, hash)));
await openBrand(appOf(location.hash.slice(1)) ?? apps[0]);

for (;;) {
  $('clock').textContent = new Date(phoneTime()).toLocaleTimeString('ru', {
    hour: '2-digit',
    minute: '2-digit',
  });
  // A server that was just started anew answers again in a moment.
  await Promise.all([refreshMessages(), refreshEvents(), refreshCustomer(), refreshTables(app)]).catch(
    () => {},
  );
  await pause(1500);
}
