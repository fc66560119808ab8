/** "411111******1111" as people read it off the card: in groups of four. */
export function groupCardNumber(number: string): string {
  return [number.slice(0, 4), number.slice(4, 8), number.slice(8, 12), number.slice(12)]
    .filter(Boolean)
    .join(' ');
}
