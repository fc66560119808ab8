/** The device token is made of this and is all that stands for the customer's account: nobody may guess it. */
export function randomGuid(): string {
  const groups = Array.from(crypto.getRandomValues(new Uint16Array(8)), (group) =>
    group.toString(16).padStart(4, '0'),
  );
  return groups.join('').replace(/^(.{8})(.{4})(.{4})(.{4})/, '$1-$2-$3-$4-');
}
