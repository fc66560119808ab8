/*
 * Lets customers in, by a code sent to phone or e-mail, by VK ID or from a mini-app, and
 * registers, changes and removes accounts. A sent code waits in the session as pendingCode until
 * checkCode accepts it; login and registration then end in enter, which ties the buyer to the
 * session. The code has to survive a login that finds no buyer, because registration checks it
 * again. takeProfile is shared with the profile update.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { Body, isRecord } from '../body.ts';
import { type Buyer, addBonus } from '../customers/buyer.ts';
import { emptyBuyer } from '../customers/personas.ts';
import type { PendingCode, Session } from '../customers/session.ts';
import { type Call, type Operations, Refusal, customer } from '../operation.ts';
import { cityNames } from '../town/cities.ts';
import { phoneDigits } from '../texts.ts';

const CODE_MS = 5 * 60_000;
/**
 * Wrong entries allowed per code. A new code replaces the old one and starts with a full count.
 */
const MAX_TRIES = 5;
const EMAIL = /^[^\s@]+@[^\s@]+\.[^\s@]+$/;
/** The only promo code that registrations accept, besides any friend's client number. */
const WELCOME_CODE = 'ПРИВЕТ';

/** Phone or e-mail of a request, in the one form in which addresses are compared. */
function addressOf({ body }: Call): string | null {
  // The phone wins when both are sent. It is reduced to digits and must have 10 to 15 of them; an
  // e-mail is trimmed and lowered. Null means that neither was given, and callers decide whether
  // that is an error.
  const phone = body.optionalText('phone');
  if (phone) {
    const digits = phoneDigits(phone);
    if (digits.length < 10 || digits.length > 15) throw new Refusal('Проверьте номер телефона');
    return digits;
  }
  const email = body.optionalText('email')?.trim().toLowerCase();
  if (!email) return null;
  if (!EMAIL.test(email)) throw new Refusal('Проверьте адрес электронной почты');
  return email;
}

/**
 * The address must already have the form that addressOf gives. Stored e-mails are lowered here
 * because a profile keeps them as typed.
 */
const findBuyer = ({ world, organization }: Call, address: string): Buyer | undefined =>
  world
    .buyersOf(organization)
    .find(({ phone, email }) => phone === address || email.toLowerCase() === address);

function sendCode(call: Call, codeLength: number): { data: { codeId: string; codeLength: number } } {
  const { world, session, organization } = call;
  const address = addressOf(call);
  if (!address) throw new Refusal('Укажите телефон или e-mail');
  // randomInt leaves out its upper bound, so length 3 gives 100 to 999: always full length, never
  // a leading zero.
  const code = String(randomInt(10 ** (codeLength - 1), 10 ** codeLength));
  // A session has one pending code at a time. Sending another overwrites it, and the former id is
  // then answered with a request for a new code.
  session.pendingCode = {
    id: randomUUID(),
    code,
    address,
    expiresAt: world.now() + CODE_MS,
    triesLeft: MAX_TRIES,
  };
  world.send(
    organization.id,
    address,
    `${organization.brand.name}: ваш код ${code}. Никому его не говорите.`,
    code,
  );
  return { data: { codeId: session.pendingCode.id, codeLength } };
}

/** The captcha guards the first code; the app sends none when it asks again for the same address. */
function checkCaptcha(call: Call): void {
  const { organization, session, body, world } = call;
  // Asking again counts only for the address that the pending code went to; a different one needs
  // the captcha anew.
  const again = session.pendingCode !== null && session.pendingCode.address === addressOf(call);
  if (world.loginSettings(organization).smart_captcha_enabled && !again && !body.has('captchaToken'))
    throw new Refusal('Подтвердите, что вы не робот');
}

/** A wrong code is an ordinary failure: the customer tries again on the same screen. */
function checkCode(call: Call): PendingCode {
  const { session, body, world } = call;
  const pending = session.pendingCode;
  // The id ties the entry to the latest code sent in this session. This, an expired code and
  // used-up tries are refused before the code is compared, so they cost no try.
  if (!pending || body.text('codeId') !== pending.id) throw new Refusal('Запросите новый код');
  if (pending.expiresAt <= world.now()) throw new Refusal('Срок действия кода истёк. Запросите новый');
  if (pending.triesLeft <= 0) throw new Refusal('Слишком много попыток. Запросите новый код');
  const address = addressOf(call);
  if (body.text('code') !== pending.code || (body.has('phone') && address !== pending.address)) {
    // Counted on the object in the session, so it lasts beyond the refusal. After five wrong codes
    // even the right one is refused.
    pending.triesLeft -= 1;
    throw new Refusal('Неверный код');
  }
  // The code isn't used up here: callers clear it, through enter or by hand, once they are done
  // with it.
  return pending;
}

/**
 * Every way in ends here. What the login left waiting is cleared, so neither the code nor the
 * mini-app's phone can serve a second time.
 */
function enter(session: Session, buyer: Buyer): void {
  session.buyer = buyer;
  session.pendingCode = null;
  session.miniAppPhone = null;
}

function readChildren(list: unknown[]): Buyer['children'] {
  return list.map((fields) => {
    const child = Body.of(fields);
    return {
      name: child.text('name'),
      birth_date: child.text('birth_date'),
      gender: child.optionalText('gender') ?? '',
    };
  });
}

/** Takes the profile fields that the request names; all others stay as they are. */
export function takeProfile({ body }: Call, buyer: Buyer): void {
  // Request fields on the left, buyer fields on the right. Values are written as they are read,
  // and a later check may still refuse, so callers try a throwaway buyer first.
  const texts = {
    name: 'name',
    surname: 'surname',
    gender: 'gender',
    email: 'email',
    birth_date: 'birthDate',
  } as const;
  // Presence alone decides here: a field that is sent empty clears the stored text, one that isn't
  // sent leaves it alone.
  for (const [field, key] of Object.entries(texts) as [
    keyof typeof texts,
    (typeof texts)[keyof typeof texts],
  ][])
    if (field in body.fields) buyer[key] = body.optionalText(field) ?? '';
  // An empty e-mail is allowed, since it just means none.
  if (buyer.email && !EMAIL.test(buyer.email)) throw new Refusal('Проверьте адрес электронной почты');
  if (body.has('city_id')) {
    const city = body.text('city_id');
    if (!Object.hasOwn(cityNames, city)) throw new Refusal('Такого города нет в списке');
    buyer.cityId = city;
  }
  if (body.has('is_refused_receive_messages'))
    buyer.refusesMessages = body.flag('is_refused_receive_messages');
  if (body.has('is_agreed_receive_electronic_receipt'))
    buyer.wantsReceipts = body.flag('is_agreed_receive_electronic_receipt');
  if (body.has('children')) buyer.children = readChildren(body.list('children'));
}

/** Guests of the mini-app host: one is a customer already, one is new, one keeps his phone to himself. */
const miniAppGuests: Record<string, string | null> = { '1': '79001112233', '2': '79005556677', '3': null };

/** The host's signed start data. The demo's signature is the word "demo". */
function miniAppPhone(initData: string): string {
  const data = new URLSearchParams(initData);
  if (data.get('hash') !== 'demo') throw new Refusal('Подпись мини-приложения не сошлась');
  let user: unknown;
  try {
    // A missing user becomes '', which JSON.parse rejects, so it ends in the same refusal as
    // broken JSON.
    user = JSON.parse(data.get('user') ?? '');
  } catch {
    throw new Refusal('Мини-приложение не назвало пользователя');
  }
  // An unknown id gives undefined and guest 3 gives null; both are asked to share the phone.
  const phone = isRecord(user) ? miniAppGuests[String(user.id)] : null;
  if (!phone) throw new Refusal('Поделитесь с ботом своим номером телефона');
  return phone;
}

export const loginOperations = {
  'get-login-settings': ({ organization, world }) => ({ ...world.loginSettings(organization) }),

  'send-login-confirmation-code': (call) => {
    // Must run before sendCode, which replaces the very pendingCode that tells a repeated request
    // from a first one.
    checkCaptcha(call);
    // The app's own hint speaks of the last three digits of the number that calls.
    return sendCode(call, call.body.has('phone') ? 3 : 4);
  },

  login: (call) => {
    const { address } = checkCode(call);
    const buyer = findBuyer(call, address);
    // The code stays good: the registration sends it once more.
    if (!buyer) return { registration_required: true };
    enter(call.session, buyer);
    return { registration_required: false };
  },

  registration: (call) => {
    const { body, session, world, organization } = call;
    // A mini-app guest has proved his phone by the start data, so the session's miniAppPhone
    // stands in for a code. Everybody else sends the code again.
    const address =
      body.optionalText('type') === 'tgMiniApp' ? session.miniAppPhone : checkCode(call).address;
    if (!address) throw new Refusal('Откройте мини-приложение заново');
    if (findBuyer(call, address)) throw new Refusal('Такой гость уже зарегистрирован. Войдите по коду');
    // Raised to capitals, so "привет" works as well. Otherwise it must equal a buyer's
    // clientNumber; an unknown one refuses the whole registration rather than being ignored.
    const promo = body.optionalText('referral_code')?.trim().toUpperCase();
    const friend = world.buyersOf(organization).find(({ clientNumber }) => clientNumber === promo);
    if (promo && promo !== WELCOME_CODE && !friend) throw new Refusal('Промокод не найден');
    // Fields first on a blank buyer: a refused form must not leave half a customer behind.
    takeProfile(call, emptyBuyer('', '', ''));
    // From here on nothing is expected to refuse, as the same fields have just passed on the blank
    // buyer.
    const buyer = world.addBuyer(organization, address);
    takeProfile(call, buyer);
    // The confirmed address overrides whatever e-mail the form contained.
    if (address.includes('@')) buyer.email = address;
    if (friend) friend.friends += 1;
    // Any accepted code, the welcome word or a friend's number, doubles the gift from 100 to 200.
    // The friend only gets his count of referrals raised.
    const bonus = promo ? 200 : 100;
    addBonus(buyer, bonus, world.now(), 'present');
    enter(session, buyer);
    return { bonus_amount: bonus };
  },

  'vk-id-state': ({ session }) => {
    session.vkState = randomUUID();
    return { state: session.vkState, code_challenge: randomUUID().replaceAll('-', '') };
  },

  /** The stand-in for the consent page hands over "vk-" and the phone as its authorisation code. */
  'auth-social': (call) => {
    const { body, session, world, organization } = call;
    const state = body.text('state');
    const known = session.vkState !== null && state === session.vkState;
    // Cleared before the verdict, so a state works for one attempt, whether it succeeds or not.
    session.vkState = null;
    if (!known) throw new Refusal('Вход устарел. Начните его заново');
    // "vk-79001112233" yields 79001112233; anything but 10 to 15 digits after the prefix gives
    // undefined.
    const phone = /^vk-(\d{10,15})$/.exec(body.text('code'))?.[1];
    if (!phone) throw new Refusal('VK ID не подтвердил вход');
    // An unknown phone gets an account at once, without the registration form and its bonus.
    enter(session, findBuyer(call, phone) ?? world.addBuyer(organization, phone));
    return {};
  },

  'auth-tg-mini-app': (call) => {
    const phone = miniAppPhone(call.body.text('initData'));
    const buyer = findBuyer(call, phone);
    // A known phone logs in directly. An unknown one is kept in the session for the registration
    // that follows.
    if (buyer) enter(call.session, buyer);
    else call.session.miniAppPhone = phone;
    return { is_registered: buyer !== undefined, phone };
  },

  'city-list': () => ({ city_list: Object.entries(cityNames).map(([id, name]) => ({ id, name })) }),

  'send-phone-confirmation-code': (call) => {
    const { id } = customer(call);
    const address = addressOf(call);
    const owner = address && findBuyer(call, address);
    // The number may be the customer's own already; only another buyer's is refused.
    if (owner && owner.id !== id) throw new Refusal('Этот номер уже занят другим гостем');
    const isResend = call.session.pendingCode?.address === address;
    if (call.organization.appSettings.smart_captcha_enabled && !isResend && !call.body.has('captchaToken'))
      throw new Refusal('Подтвердите, что вы не робот');
    return sendCode(call, 3);
  },

  'buyer-add-phone': (call) => {
    const buyer = customer(call);
    // The phone comes from the confirmed code, not from the request. The code is then dropped by
    // hand, because enter isn't called for somebody already logged in.
    buyer.phone = checkCode(call).address;
    call.session.pendingCode = null;
    return {};
  },

  logout: ({ session }) => {
    session.buyer = null;
    // The table goes with the buyer, so the next guest of this session starts without it.
    session.table = null;
    return {};
  },

  /** Removes the account itself, not only the way in. */
  'clear-client-buyer': (call) => {
    const buyers = call.world.buyersOf(call.organization);
    const buyer = customer(call);
    // Works in place, so it relies on buyersOf returning the world's own list and not a copy.
    buyers.splice(buyers.indexOf(buyer), 1);
    // The account may be open in several sessions. Each has to let go of it, or it would go on
    // serving a buyer who is no longer in the list.
    for (const session of call.world.sessions.values())
      if (session.buyer === buyer) session.buyer = session.table = null;
    return {};
  },
} satisfies Operations;
