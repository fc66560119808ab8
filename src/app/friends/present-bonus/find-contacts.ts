import type { Contact } from './contacts.service';

/** Last place inside a name that counts for the order: further on it makes no difference where the text stands. */
const LAST_PLACE = 4;

/** Who has the text in his name, those first whose name begins with it, or who has the digits in his number. */
export function findContacts(contacts: readonly Contact[], text: string): readonly Contact[] {
  if (/^[\d\s()+-]*$/.test(text)) return findByPhone(contacts, text.replace(/\D/g, ''));
  const part = text.trim().toLowerCase();
  const groups: Contact[][] = Array.from({ length: LAST_PLACE + 1 }, () => []);
  for (const contact of contacts) {
    const place = contact.name.toLowerCase().indexOf(part);
    if (place >= 0) groups[Math.min(place, LAST_PLACE)].push(contact);
  }
  const last = groups.pop() ?? [];
  return [...groups.flatMap((group) => group.reverse()), ...last];
}

function findByPhone(contacts: readonly Contact[], digits: string): readonly Contact[] {
  if (!digits) return contacts;
  // Phone books mostly begin with 7 what people dial with 8.
  const national = digits.startsWith('8') ? digits.slice(1) : null;
  return contacts.filter(
    ({ phone }) => phone.includes(digits) || (national !== null && phone.startsWith(national, 1)),
  );
}
