import type { Operations } from '../operation.ts';
import { brandLogo } from '../organizations/brand.ts';
import { countries } from '../organizations/countries.ts';
import { profileFilled, totalBalance } from '../session.ts';

const noBalance = { balance_total: 0, balance_accumulated: 0, balance_action: 0, balance_present: 0 };

export const mainPageOperations: Operations = {
  'main-page': (call) => {
    const { organization, session } = call;
    const { buyer } = session;
    return {
      blocks: organization.blocks(call),
      logo_raw: brandLogo(organization.brand),
      country_code: organization.countryCode,
      countries,
      name: buyer?.name ?? '',
      phone: buyer?.phone ?? '',
      group: buyer?.group ?? '',
      card: buyer
        ? {
            balance_total: totalBalance(buyer),
            balance_accumulated: buyer.balance.accumulated,
            balance_action: buyer.balance.action,
            balance_present: buyer.balance.present,
          }
        : noBalance,
      profile_filled: buyer ? profileFilled(buyer) : true,
      fill_profile_message: 'Расскажите немного о себе — подарим 100 бонусов',
      is_agreed_receive_electronic_receipt: buyer?.wantsReceipts ?? false,
    };
  },

  'unread-messages': ({ session }) => ({ num_of_messages: session.buyer?.unreadMessages ?? 0 }),
};
