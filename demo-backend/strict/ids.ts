const FIRST = 1_000_001;

/** Numbers for what the world calls by words, as long as it lives. What are digits already stay as they are. */
class NumberedIds {
  private readonly numbers = new Map<string, number>();
  private readonly names: string[] = [];

  numberOf(name: string): number {
    if (/^\d+$/.test(name)) return Number(name);
    let number = this.numbers.get(name);
    if (number === undefined) {
      number = FIRST + this.names.length;
      this.numbers.set(name, number);
      this.names.push(name);
    }
    return number;
  }

  /** Undefined for a number that nobody has been given. */
  nameOf(number: number): string | undefined {
    return number < FIRST ? String(number) : this.names[number - FIRST];
  }
}

/** Each table of a backend counts for itself: what is told as a number has the digits of something told as a text. */
export class StrictIds {
  readonly numbers = new NumberedIds();
  readonly texts = new NumberedIds();
}
