import { Body } from './body.ts';
import { type Buyer, addBonus, totalBalance } from './customers/buyer.ts';
import { arrivedMessages } from './customers/messages.ts';
import { finishOrder, placeOrder, settleOrders } from './customers/orders.ts';
import { hearFromBank } from './customers/payments.ts';
import { type Order, advanceOrder, isActive, isOrderKind } from './customers/purchase.ts';
import { type OpenTable, type Session } from './customers/session.ts';
import { sellAtTill } from './customers/till.ts';
import { Refusal } from './operation.ts';
import { brandLogo } from './organizations/brand.ts';
import { mainOrganizations } from './organizations/index.ts';
import type { DemoOrganization, LoginSettings } from './organizations/organization.ts';
import { phoneDigits } from './texts.ts';
import { widgetNames } from './widgets/index.ts';
import {
  type Fault,
  type Manner,
  type ReportedEvent,
  type SentMessage,
  type World,
  manners,
} from './world.ts';

/**
 * What the demo page and the end-to-end tests use to play the rest of the world: phone, cashier, kitchen and a
 * bad day of the server. Each entry of `ControlApi` is one call of `POST /demo/api/<name>` with the request as
 * its JSON body. The answer is the response; a refused call answers HTTP 400 with `{ error }`.
 */
export interface ControlApi {
  /** Every app that can be tried out. An app with several organisations asks for the region at its first start. */
  organizations: { request: Nothing; response: DemoApp[] };
  /** SMS and e-mails that went out, the newest first: here are the login codes. */
  messages: { request: { organizationId?: string; to?: string }; response: SentMessage[] };
  /** Replaces all disturbances; an empty list makes the backend well again. */
  faults: { request: { faults: Fault[] }; response: Fault[] };
  /**
   * Shows the forced update (78 and up), moves the backend's clock ahead by minutes, or changes the backend's manner.
   * What is left out stays.
   */
  settings: {
    request: { majorAppVersion?: number | null; clockShiftMinutes?: number; manner?: Manner };
    response: { majorAppVersion: number | null; clockShiftMinutes: number; manner: Manner };
  };
  /** Switches the ways to log in of one organisation, captcha included. What is left out stays. */
  'login-settings': {
    request: { organizationId: string } & Partial<Record<(typeof ways)[number], boolean>>;
    response: LoginSettings;
  };
  /** Who is logged in on a device, and what the backend keeps for him. */
  session: { request: Device; response: DeviceState };
  /** Ties a known customer to a device without a code. The app learns of it at its next start. */
  login: { request: Device & { phone: string }; response: DeviceState };
  /** Settles on the organisation's first city, where the app would ask a new phone for it. */
  'choose-city': { request: Device; response: Nothing };
  /** Changes the customer on a device: a loyalty group by name, bonuses on top, or his saved cards (0 to 2). */
  customer: {
    request: Device & { group?: string; addBonus?: number; cards?: number };
    response: DeviceState;
  };
  /** A purchase at the till. The code comes from the app's screen; the bonuses are on the card at once. */
  till: {
    request: { code: string; sum: number; writeOff?: number };
    response: {
      customer: string;
      paid: number;
      writtenOff: number;
      earned: number;
      balance: number;
      card: string | null;
    };
  };
  /** Places an order for the customer: "delivery", "takeaway" or "preorder". It moves on every 45 seconds. */
  order: { request: Device & { type: string }; response: DemoOrder };
  /** Moves an order to its next status, or to the one given ("cancelled" works at any time). */
  'order-status': { request: Device & { orderId: string; status?: string }; response: DemoOrder };
  /** How a payment ended at the bank. The payment widget names it by `externalId`. */
  payment: { request: { paymentId: string; isPaid: boolean }; response: { status: string } };
  /** A message to the customer, as a push notification brings it. */
  push: { request: Device & { text: string; action?: string; param?: string }; response: { id: string } };
  /** The tables at which somebody sits, as the waiter's tablet shows them. */
  tables: { request: { organizationId: string }; response: DemoTable[] };
  /** What the staff does at the customer's table: answers calls, takes the money, or closes it. */
  table: {
    request: Device & { do: 'come' | 'pay' | 'close' };
    response: Nothing;
  };
  /** What a customer has done in the demo's social network: joined, liked or posted what a task asks for. */
  network: { request: { visitor: string; task: string }; response: Nothing };
  /** The marketing widgets that can be looked at. */
  widgets: { request: Nothing; response: { hash: string; name: string }[] };
  /** The latest marketing events the app has sent. */
  events: { request: Nothing; response: ReportedEvent[] };
  /** Forgets what customers did in one organisation; without one, everything, disturbances included. */
  reset: { request: { organizationId?: string }; response: Nothing };
}

type Nothing = Record<string, never>;

/** A device is known by the token that its app sends as `Authorization`. */
export interface Device {
  organizationId: string;
  token: string;
}

export interface DemoApp {
  name: string;
  about: string;
  logo: string;
  accent: string;
  /** Colour of the words on it. */
  onAccent: string;
  header: string;
  onHeader: string;
  /** One of the few to begin with. */
  isMain: boolean;
  /** What the host page passes on to the app. */
  organizations: { id: string; name: string; countryCode: string }[];
}

export interface DemoOrder {
  orderId: string;
  purchaseId: string;
  /** The number that the customer knows it by. */
  code: string;
  status: string;
}

export interface DemoTable extends Device, OpenTable {
  guests: string[];
}

export interface DeviceState {
  customer: {
    id: string;
    name: string;
    phone: string;
    email: string;
    group: string;
    balance: number;
    cards: string[];
  } | null;
  /** Names that the loyalty card of this organisation knows, and one that it doesn't. */
  groups: string[];
  orders: DemoOrder[];
  /** The latest message to the customer: a new one reaches his phone as a push notification. */
  message: { id: string; text: string } | null;
  state: Record<string, unknown>;
}

const ways = [
  'login_phone_enabled',
  'login_email_enabled',
  'login_vk_enabled',
  'smart_captcha_enabled',
] as const;

const UNKNOWN_GROUP = 'Особый гость';

type Handlers = { [Name in keyof ControlApi]: (body: Body, world: World) => ControlApi[Name]['response'] };

interface Found {
  organization: DemoOrganization;
  session: Session;
}

function device(body: Body, world: World): Found {
  const organization = world.organization(body.text('organizationId'));
  return { organization, session: world.session(organization.id, body.text('token')) };
}

function loggedIn(body: Body, world: World): Found & { buyer: Buyer } {
  const found = device(body, world);
  if (!found.session.buyer) throw new Refusal('На этом устройстве никто не вошёл');
  return { ...found, buyer: found.session.buyer };
}

const describeOrder = (purchaseId: string, { id, code, externalCode, status }: Order): DemoOrder => ({
  orderId: id,
  purchaseId,
  code: externalCode ?? code,
  status,
});

function describe({ organization, session }: Found, world: World): DeviceState {
  const { buyer } = session;
  if (buyer) settleOrders(world, organization, buyer);
  return {
    customer: buyer && {
      id: buyer.id,
      name: `${buyer.name} ${buyer.surname}`.trim(),
      phone: buyer.phone,
      email: buyer.email,
      group: buyer.group,
      balance: totalBalance(buyer),
      cards: buyer.cards.map(({ card_number }) => card_number),
    },
    groups: [...organization.groups, UNKNOWN_GROUP],
    orders: (buyer?.purchases ?? []).flatMap(({ id, order }) => (order ? [describeOrder(id, order)] : [])),
    message: (buyer && arrivedMessages(buyer, world.now()).find(({ feedback }) => !feedback)) ?? null,
    state: session.state,
  };
}

const spareCards = [
  ['220011******1234', 'mir'],
  ['411111******1111', 'visa'],
] as const;

function readFault(value: unknown): Fault {
  const body = Body.of(value);
  const fault: Fault = { operation: body.text('operation') };
  for (const field of ['delay', 'status', 'times'] as const) {
    const number = body.optionalNumber(field);
    if (number !== null) fault[field] = number;
  }
  if (fault.status !== undefined && !(fault.status >= 400 && fault.status <= 599))
    throw new Refusal('status должен быть от 400 до 599');
  const error = body.optionalText('error');
  if (error) fault.error = error;
  if (body.flag('proxyOnly')) fault.proxyOnly = true;
  if (body.flag('isDone')) fault.isDone = true;
  return fault;
}

const handlers: Handlers = {
  organizations: (_, world) => {
    const apps = new Map<string, DemoApp>();
    for (const organization of world.organizations.values()) {
      const { id, app, region, countryCode, about, brand } = organization;
      const entry = apps.get(app) ?? {
        name: brand.name,
        about,
        logo: brandLogo(brand),
        accent: brand.accent,
        onAccent: brand.onAccent,
        header: brand.header,
        onHeader: brand.onHeader,
        isMain: mainOrganizations.includes(organization),
        organizations: [],
      };
      entry.organizations.push({ id, name: region, countryCode });
      apps.set(app, entry);
    }
    return [...apps.values()];
  },

  messages: (body, world) => {
    const organization = body.optionalText('organizationId');
    const to = body.optionalText('to');
    return world.sent.filter(
      (message) => (!organization || message.organizationId === organization) && (!to || message.to === to),
    );
  },

  faults: (body, world) => (world.faults = body.list('faults').map(readFault)),

  settings: (body, world) => {
    if ('majorAppVersion' in body.fields) world.majorAppVersion = body.optionalNumber('majorAppVersion');
    const minutes = body.optionalNumber('clockShiftMinutes');
    if (minutes !== null) world.clockShift = minutes * 60_000;
    const manner = body.optionalText('manner');
    if (manner !== null) {
      const known = manners.find((name) => name === manner);
      if (!known) throw new Refusal(`manner: ${manners.join(' или ')}`);
      world.manner = known;
    }
    const { majorAppVersion, clockShift } = world;
    return { majorAppVersion, clockShiftMinutes: clockShift / 60_000, manner: world.manner };
  },

  'login-settings': (body, world) => {
    const organization = world.organization(body.text('organizationId'));
    const named = ways.filter((name) => body.has(name)).map((name) => [name, body.flag(name)]);
    world.changeLogin(organization, Object.fromEntries(named) as Partial<LoginSettings>);
    return world.loginSettings(organization);
  },

  session: (body, world) => describe(device(body, world), world),

  login: (body, world) => {
    const found = device(body, world);
    const phone = phoneDigits(body.text('phone'));
    const buyer = world.buyersOf(found.organization).find((entry) => entry.phone === phone);
    if (!buyer) throw new Refusal('Гостя с таким телефоном нет');
    found.session.buyer = buyer;
    return describe(found, world);
  },

  'choose-city': (body, world) => {
    const { organization, session } = device(body, world);
    const { is_multi_cities_enabled: isAsked, cities } = organization.shopSettings;
    if (isAsked) session.state.city_id ??= Object.keys(cities as object)[0];
    return {};
  },

  customer: (body, world) => {
    const found = loggedIn(body, world);
    const { buyer } = found;
    buyer.group = body.optionalText('group') ?? buyer.group;
    addBonus(buyer, body.optionalNumber('addBonus') ?? 0, world.now(), 'action');
    const cards = body.optionalNumber('cards');
    if (cards !== null)
      buyer.cards = spareCards.slice(0, cards).map(([card_number, card_type], i) => ({
        id: `card-${card_type}`,
        acquiring_card_id: `acquirer-card-${card_type}`,
        card_number,
        card_type,
        is_recurrent: true,
        last_used_at: `2025-12-0${i + 1} 12:00:00`,
      }));
    return describe(found, world);
  },

  till: (body, world) => {
    const { purchase, buyer, card } = sellAtTill(
      world,
      body.text('code'),
      body.number('sum'),
      body.optionalNumber('writeOff') ?? 0,
    );
    return {
      customer: buyer.name || buyer.phone || buyer.email,
      paid: purchase.paid,
      writtenOff: purchase.writtenOff,
      earned: purchase.earned,
      balance: totalBalance(buyer),
      card: card?.card_number ?? null,
    };
  },

  order: (body, world) => {
    const { organization, buyer } = loggedIn(body, world);
    const type = body.text('type');
    if (!isOrderKind(type)) throw new Refusal('type: delivery, takeaway или preorder');
    const { id, order } = placeOrder(world, organization, buyer, type);
    return describeOrder(id, order);
  },

  'order-status': (body, world) => {
    const { organization, buyer } = loggedIn(body, world);
    settleOrders(world, organization, buyer);
    const id = body.text('orderId');
    const purchase = buyer.purchases.find(({ order }) => order?.id === id);
    const order = purchase?.order;
    if (!order || !isActive(order)) throw new Refusal('Такого заказа в работе нет');
    if (!advanceOrder(order, world.now(), body.optionalText('status') ?? undefined))
      throw new Refusal('В этот статус заказ перейти не может');
    finishOrder(organization, buyer, purchase, world.now());
    return describeOrder(purchase.id, order);
  },

  push: (body, world) => {
    const { buyer } = loggedIn(body, world);
    const action = body.optionalText('action');
    const id = world.newId('message');
    buyer.messages.unshift({
      id,
      createdAt: world.now(),
      read: false,
      text: body.text('text'),
      ...(action ? { button: { title: 'Открыть', action, param: body.optionalText('param') ?? '' } } : {}),
    });
    return { id };
  },

  payment: (body, world) => {
    const payment = world.payments.get(body.text('paymentId'));
    if (!payment) throw new Refusal('Такого платежа нет');
    hearFromBank(world, payment, body.flag('isPaid'));
    return { status: payment.status };
  },

  tables: (body, world) => {
    const organizationId = body.text('organizationId');
    const seated = [...world.sessions.values()].filter(
      (session) => session.table && session.organizationId === organizationId,
    );
    return [...new Set(seated.map(({ table }) => table!))].map((table) => {
      const guests = seated.filter((session) => session.table === table);
      const names = guests.map(({ buyer }) => buyer?.name ?? '');
      return { ...table, organizationId, token: guests[0].token, guests: names };
    });
  },

  network: (body, world) => {
    world.networkDeeds.add(`${body.text('visitor')} ${body.text('task')}`);
    return {};
  },

  table: (body, world) => {
    const { session, organization, buyer } = loggedIn(body, world);
    const { table } = session;
    if (!table) throw new Refusal('Гость не сидит за столиком');
    const task = body.text('do');
    if (task === 'come') {
      table.calls = [];
      return {};
    }
    const { bill } = table;
    // Whoever pays gets the bonuses.
    if (bill && advanceOrder(bill.order, world.now(), 'completed'))
      finishOrder(organization, buyer, bill, world.now());
    table.isPaid = true;
    if (task === 'close')
      for (const guest of world.sessions.values()) if (guest.table === table) guest.table = null;
    return {};
  },

  widgets: () => widgetNames,

  events: (_, world) => world.events,

  reset: (body, world) => {
    world.reset(body.optionalText('organizationId') ?? undefined);
    return {};
  },
};

/** Answers one control call; refusals come as `Refusal`. */
export function control(name: string, body: Body, world: World): unknown {
  if (!Object.hasOwn(handlers, name)) throw new Refusal(`Нет такой команды: ${name}`);
  return handlers[name as keyof ControlApi](body, world);
}
