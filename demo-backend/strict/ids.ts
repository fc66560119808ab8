const FIRST = 1_000_001;

/** Numbers for what the world calls by words, as long as it lives. What are digits already stay as they are. */
export class StrictIds {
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
