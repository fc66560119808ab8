/*
 * Takes a table booking, checks its time and café, and passes it on as one line of text to the
 * manager. Nothing is sent if a check fails.
 */
import { type Operations, Refusal, customer } from '../operation.ts';
import { momentText } from '../texts.ts';

export const bookingOperations = {
  /** A manager reads it among the messages of the demo page. */
  'sign-up': (call) => {
    const { body, organization, world } = call;
    const { name, phone } = customer(call);
    const wanted = /^(\d{4})-(\d{1,2})-(\d{1,2}) (\d\d:\d\d)$/.exec(body.text('sign_up_at'));
    if (!wanted) throw new Refusal('Выберите дату и время');
    const [, year, month, day, time] = wanted;
    // Padding makes texts sort by time: '2031-3-7 18:30' becomes '2031-03-07 18:30'.
    const at = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')} ${time}`;
    // Both sides are cut to the minute, so the current minute is still accepted.
    if (at < momentText(world.now()).slice(0, at.length)) throw new Refusal('Это время уже прошло');

    const salePointId = body.optionalText('salePointId');
    // A missing and an unknown id both give undefined, which is refused just where an address is
    // required.
    const venue = organization.venues.find(({ id }) => id === salePointId);
    if (!venue && organization.signupSettings.is_address_required) throw new Refusal('Выберите кафе');
    const persons = body.optionalNumber('person');
    const wishes = [
      venue?.name,
      body.optionalText('service'),
      persons && `гостей: ${persons}`,
      body.optionalText('comment'),
    ];
    // Drops whatever is empty, including a guest count of 0.
    const text = [`Бронь на ${at}`, `${name} ${phone ?? ''}`.trim(), ...wishes].filter(Boolean).join(', ');
    world.send(organization.id, 'менеджеру', text);
    return {};
  },
} satisfies Operations;
