/** "79161234567" reads "+7 (916) 123-45-67"; numbers of another length stay as they are. */
export function formattedPhone(phone: string): string {
  return phone.length === 11 ? phone.replace(/^(.)(...)(...)(..)(..)$/, '+$1 ($2) $3-$4-$5') : phone;
}
