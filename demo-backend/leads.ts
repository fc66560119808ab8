import type { Body } from './body.ts';
import { addBonus } from './customers/buyer.ts';
import { Refusal } from './operation.ts';
import { phoneDigits } from './texts.ts';
import type { World } from './world.ts';

interface Lead {
  success: boolean;
  already_registered?: boolean;
}

/** Makes whoever has filled in a widget's form a member. He logs in later, by the phone that he gave. */
export function registerLead(body: Body, world: World): Lead {
  const organization = world.organization(body.text('organization_id'));
  const phone = phoneDigits(body.text('phone'));
  if (!/^\d{10,15}$/.test(phone)) throw new Refusal('Проверьте номер телефона');
  // A number to see the failure with.
  if (phone.endsWith('00')) return { success: false };
  if (world.buyersOf(organization).some((buyer) => buyer.phone === phone))
    return { success: true, already_registered: true };
  const [name, ...surname] = (body.optionalText('name') ?? '').split(' ');
  const buyer = Object.assign(world.addBuyer(organization, phone), {
    name,
    surname: surname.join(' '),
    birthDate: body.optionalText('birth_date') ?? '',
  });
  addBonus(buyer, 100, world.now(), 'present');
  return { success: true, already_registered: false };
}
