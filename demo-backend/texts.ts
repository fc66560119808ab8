const MOSCOW_MS = 3 * 3_600_000;

/** A moment the way this backend writes it: date and time apart, in Moscow, with the zone behind. */
export function momentText(at: number): string {
  return `${new Date(at + MOSCOW_MS).toISOString().slice(0, 19).replace('T', ' ')}+03:00`;
}

/** Phones in any usual spelling end as digits with the country in front. */
export function phoneDigits(phone: string): string {
  const digits = phone.replace(/\D/g, '');
  return digits.length === 11 && digits.startsWith('8') ? `7${digits.slice(1)}` : digits;
}

type TextTree = { [segment: string]: string | TextTree };

/** The tree that the text service keeps: dotted keys become branches, hyphens inside them capitals. */
export function textTree(texts: Readonly<Record<string, string>>): TextTree {
  const tree: TextTree = {};
  for (const [key, text] of Object.entries(texts)) {
    const segments = key.replace(/-([a-z])/g, (_, letter: string) => letter.toUpperCase()).split('.');
    const last = segments.pop()!;
    let branch = tree;
    for (const segment of segments) {
      const next = branch[segment];
      branch = typeof next === 'object' ? next : (branch[segment] = {});
    }
    branch[last] = text;
  }
  return tree;
}
