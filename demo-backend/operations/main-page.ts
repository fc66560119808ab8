/*
 * Builds the start screen in one answer: blocks, logo, balance card, profile hint and progress on
 * the loyalty ladder, and separately counts unread messages. It works for guests as well, who get
 * empty texts, zero sums and a profile that counts as filled.
 */
import { profileFilled, totalBalance } from '../customers/buyer.ts';
import { settleOrders } from '../customers/orders.ts';
import { arrivedMessages } from '../customers/messages.ts';
import type { Operations } from '../operation.ts';
import { brandLogo } from '../organizations/brand.ts';
import { countries } from '../organizations/countries.ts';
import { ladderProgress, loyaltyLadder } from '../organizations/loyalty.ts';

export const mainPageOperations = {
  'main-page': (call) => {
    const { organization, session, world } = call;
    const { buyer } = session;
    // Comes before anything is read from the buyer, so that balance, operations and purchases
    // below are those after settling.
    if (buyer) settleOrders(world, organization, buyer);
    // Guests have no balance object, so all three parts fall back to zero.
    const { accumulated, action, present } = buyer?.balance ?? { accumulated: 0, action: 0, present: 0 };
    // Takes the last entry in list order that has an expiry still ahead, not the one with the
    // nearest date. If there is none, next_expire is left out of the card; otherwise an amount of
    // 100 is shown as "100.00".
    const next = buyer?.operations.findLast(({ expiresAt }) => expiresAt !== null && expiresAt > world.now());
    return {
      blocks: organization.blocks(call),
      // It stands on the balance card, which has the colour of buttons.
      logo_raw: brandLogo(organization.brand, organization.brand.onAccent),
      country_code: organization.countryCode,
      countries,
      name: buyer?.name ?? '',
      phone: buyer?.phone ?? '',
      group: buyer?.group ?? '',
      card: {
        balance_total: buyer ? totalBalance(buyer) : 0,
        balance_accumulated: accumulated,
        balance_action: action,
        balance_present: present,
        ...(next?.expiresAt
          ? {
              next_expire: {
                balance: next.amount.toFixed(2),
                expire_at: new Date(next.expiresAt).toISOString(),
              },
            }
          : {}),
      },
      profile_filled: buyer ? profileFilled(buyer) : true,
      fill_profile_message: 'Расскажите немного о себе — подарим 100 бонусов',
      is_agreed_receive_electronic_receipt: buyer?.wantsReceipts ?? false,
      client_group_transition_leftover: ladderProgress(
        loyaltyLadder(organization.groups),
        buyer?.group ?? '',
        buyer?.purchases.reduce((sum, { paid }) => sum + paid, 0) ?? 0,
        buyer?.purchases.length ?? 0,
      ),
    };
  },

  'unread-messages': ({ session, world }) => ({
    num_of_messages: session.buyer
      ? arrivedMessages(session.buyer, world.now()).filter(({ read }) => !read).length
      : 0,
  }),
} satisfies Operations;
