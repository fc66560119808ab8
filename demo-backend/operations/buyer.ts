/*
 * Answers a customer's questions about himself: profile, loyalty status, bonus history, till
 * codes, bank cards and delivery addresses. Handlers take the buyer from the session or through
 * customer, and changes are written straight to that shared object, so later requests see them.
 * Checks therefore come before writes, and a Refusal ends a request with its text. The profile
 * update borrows takeProfile from the login operations, and its answer has the same shape as the
 * plain profile question.
 */
import type { BuyerInfo } from '../../src/app/core/api/records/buyer-info';
import { type Buyer, addBonus, profileFilled, totalBalance } from '../customers/buyer.ts';
import { issueCodes } from '../customers/till.ts';
import { type Answer, type Operations, Refusal, customer } from '../operation.ts';
import { ladderProgress, loyaltyLadder } from '../organizations/loyalty.ts';
import { momentText } from '../texts.ts';
import { isAmbiguous } from '../town/town.ts';
import { takeProfile } from './login.ts';

/**
 * The main page promises 100 bonuses in the text of fill_profile_message, so the two have to
 * change together.
 */
const PROFILE_GIFT = 100;

/**
 * Translates the stored buyer into the field names of the API. An empty birthDate is what makes
 * can_change_birth_date true, and city_id is left out altogether while no city is chosen.
 */
const buyerInfo = (buyer: Buyer): BuyerInfo => ({
  id: buyer.id,
  client_id: buyer.clientNumber,
  phone: buyer.phone,
  name: buyer.name,
  surname: buyer.surname,
  middle_name: '',
  email: buyer.email,
  gender: buyer.gender,
  birth_date: buyer.birthDate,
  can_change_birth_date: buyer.birthDate === '',
  is_refused_receive_messages: buyer.refusesMessages,
  is_agreed_receive_electronic_receipt: buyer.wantsReceipts,
  children: buyer.children,
  ...(buyer.cityId ? { city_id: buyer.cityId } : {}),
  balance_total: totalBalance(buyer),
});

/**
 * Shared by the list, add and delete operations, so that each change is answered with the full
 * list as it now stands.
 */
const shipping = (buyer: Buyer): Answer => ({ list: buyer.addresses });

export const buyerOperations = {
  'buyer-info': ({ session }) => {
    // Only apps that take themselves for logged in ask this. After a restart of the demo, which forgets all
    // logins, this text makes them start anew for a guest.
    if (!session.buyer) throw new Refusal('Покупатель организации не найден');
    return { ...buyerInfo(session.buyer) };
  },

  'buyer-update': (call) => {
    const buyer = customer(call);
    // A rehearsal on a copy. takeProfile writes field by field and may refuse halfway: with a new
    // name and the e-mail "abc" it would set the name and then throw. Here only the copy is
    // spoilt, and the real buyer is written by the next call, once the same request has passed.
    takeProfile(call, structuredClone(buyer));
    takeProfile(call, buyer);
    // The gift is given once, on the first update that leaves the profile filled. The flag is set
    // before the bonus is added, and bonus_amount is in the answer only that one time; later
    // updates return the bare profile.
    if (buyer.gotProfileGift || !profileFilled(buyer)) return { ...buyerInfo(buyer) };
    buyer.gotProfileGift = true;
    addBonus(buyer, PROFILE_GIFT, call.world.now(), 'present');
    return { ...buyerInfo(buyer), bonus_amount: PROFILE_GIFT };
  },

  'status-data': (call) => {
    const buyer = customer(call);
    const { groups, statusWords } = call.organization;
    // Sums what was paid over all purchases, 0 for a buyer without any. Payments of 300 and 450
    // reach ladderProgress as spent 750 with 2 purchases.
    const spent = buyer.purchases.reduce((sum, { paid }) => sum + paid, 0);
    return {
      header_text: '',
      chain_image_url: '',
      additional_info_text: '',
      header_custom_css: '',
      additional_info_custom_css: '',
      ...statusWords,
      client_group_transition_leftover: ladderProgress(
        loyaltyLadder(groups),
        buyer.group,
        spent,
        buyer.purchases.length,
      ),
    };
  },

  'transaction-package-list': (call) => ({
    list: customer(call).operations.map(({ at, amount, expiresAt }) => ({
      transactions_sum: String(amount),
      datetime_local: momentText(at),
      ...(expiresAt ? { expire_at: momentText(expiresAt) } : {}),
    })),
  }),

  'order-code-generate': (call) => {
    const buyer = customer(call);
    const { world, organization, body } = call;
    // Without card_payment the codes are issued with null for a card, and card_id isn't even read.
    if (!body.flag('card_payment')) return { list: issueCodes(world, organization, buyer, null) };
    const cardId = body.text('card_id');
    // The card must be one of this buyer's own before codes are issued for it.
    if (!buyer.cards.some(({ id }) => id === cardId)) throw new Refusal('Эта карта не привязана');
    return { list: issueCodes(world, organization, buyer, cardId) };
  },

  'acquiring-client-buyer-card-list': (call) => {
    const { cards } = customer(call);
    // An empty acquirer can charge no card. A request that names none at all asks for every card.
    if ('acquiring_id' in call.body.fields && !call.body.has('acquiring_id')) return { data: [] };
    return {
      data: call.body.flag('only_recurrent') ? cards.filter(({ is_recurrent }) => is_recurrent) : cards,
    };
  },

  'acquiring-card-delete': (call) => {
    const buyer = customer(call);
    const id = call.body.text('card_id');
    // Filtering by an unknown id would quietly change nothing and look like success, so the id is
    // looked up first. Deleting the same card twice gets this refusal.
    if (!buyer.cards.some((card) => card.id === id)) throw new Refusal('Карта уже удалена');
    buyer.cards = buyer.cards.filter((card) => card.id !== id);
    return {};
  },

  'shop-shipping-address-list': (call) => (call.session.buyer ? shipping(call.session.buyer) : { list: [] }),

  'shop-shipping-address-add': (call) => {
    const buyer = customer(call);
    const { body, world } = call;
    const city = body.text('city');
    // The map sends no street for villages; then the whole address line says where it is.
    const street = body.optionalText('street') ?? '';
    const house = body.text('house');
    // The exact words after which the app tries again with the region.
    if (isAmbiguous(city)) throw new Refusal('Не удалось определить координаты по указанному адресу');
    // Optional parts of the address. Each is stored even when the request lacks it, as an empty
    // text: with only apartment "12" given, the other six become ''.
    const more = ['building', 'bld', 'str', 'apartment', 'porch', 'level', 'door_phone'];
    buyer.addresses.push({
      id: world.newId('address'),
      city,
      street,
      house,
      ...Object.fromEntries(more.map((field) => [field, body.optionalText(field) ?? ''])),
    });
    return shipping(buyer);
  },

  'shop-shipping-address-delete': (call) => {
    const buyer = customer(call);
    const id = call.body.text('id');
    // As with cards, an id that isn't in the list is refused rather than ignored.
    if (!buyer.addresses.some((address) => address.id === id)) throw new Refusal('Адрес уже удалён');
    buyer.addresses = buyer.addresses.filter((address) => address.id !== id);
    return shipping(buyer);
  },
} satisfies Operations;
