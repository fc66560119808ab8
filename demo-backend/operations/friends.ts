/*
 * Handles what guests do for each other with bonuses: invitations, gifts by phone number, and
 * promo codes that are worth bonuses themselves. Friends are looked up among the buyers of the
 * same organization. A gift moves bonuses between two balances, so all its checks are made before
 * the first one is touched.
 */
import { addBonus, spendBonus, totalBalance } from '../customers/buyer.ts';
import { type Call, type Operations, Refusal, customer } from '../operation.ts';

/** Codes that are worth bonuses by themselves, for everybody once. */
const bonusCodes: Record<string, { bonus: number; isOver?: boolean }> = {
  '123-456-789': { bonus: 100 },
  '111-222-333': { bonus: 300, isOver: true },
};

/** Phone of somebody who has got an invitation and not installed the app yet. */
const INVITED_PHONE = '79005556677';

/**
 * Compares the phone exactly as sent, without reducing it to digits. The field name is a parameter
 * because the two callers name it differently.
 */
const receiver = ({ body, organization, world }: Call, field: string) => {
  const phone = body.text(field);
  return world.buyersOf(organization).find((buyer) => buyer.phone === phone);
};

export const friendOperations = {
  'referral-code-invite': (call) => {
    const { clientNumber, friends } = customer(call);
    return { referral_code: clientNumber, amount_referrals: friends };
  },

  'referral-info': (call) => {
    customer(call);
    return {
      is_found: !!receiver(call, 'phone'),
      is_waiting_for_install_app: call.body.text('phone') === INVITED_PHONE,
    };
  },

  'max-bonus-for-present': (call) => {
    const buyer = customer(call);
    // Rounded down, as gifts are whole: 149.9 allows 149. With 500 and a gift of 200, a strict
    // world goes on answering 500 from the remembered maxGift, a lenient one answers 300.
    const balance = Math.floor(totalBalance(buyer));
    // A strict backend goes by this morning's balance: a gift doesn't lower it.
    const max_bonus = call.world.isStrict ? (buyer.maxGift ??= balance) : balance;
    return { max_bonus, purchase_exists: buyer.purchases.length > 0 };
  },

  'present-bonus': (call) => {
    const buyer = customer(call);
    const friend = receiver(call, 'awarded_phone');
    const amount = call.body.number('bonus_amount');
    if (!friend) throw new Refusal('Такого гостя нет');
    if (friend === buyer) throw new Refusal('Себе бонусы не подарить');
    if (buyer.purchases.length === 0) throw new Refusal('Дарить бонусы можно после первой покупки');
    if (!Number.isInteger(amount) || amount <= 0) throw new Refusal('Подарить можно целое число бонусов');
    // Checked against the balance of this moment, not against the maximum told earlier.
    if (amount > totalBalance(buyer)) throw new Refusal('У вас нет столько бонусов');
    spendBonus(buyer, amount, call.world.now());
    addBonus(friend, amount, call.world.now(), 'present');
    return { bonus_write_off: amount };
  },

  'activate-promocode': (call) => {
    const buyer = customer(call);
    const code = call.body.text('code').trim();
    // An own-property check keeps inherited names such as "constructor" from passing as codes.
    const promo = Object.hasOwn(bonusCodes, code) ? bonusCodes[code] : null;
    if (!promo) throw new Refusal('Промокод не найден');
    if (promo.isOver) throw new Refusal('Истёк срок действия промокода');
    if (buyer.usedPromoCodes.includes(code)) throw new Refusal('Вы уже использовали этот промокод');
    // The same list is handed to cart pricing as usedPromoCodes, so a code redeemed here is known
    // there too.
    buyer.usedPromoCodes.push(code);
    addBonus(buyer, promo.bonus, call.world.now(), 'action');
    return {};
  },
} satisfies Operations;
