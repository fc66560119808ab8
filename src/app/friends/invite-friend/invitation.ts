/** What a friend gets to read. Without the code in it his bonuses would be lost, and the customer's too. */
export function invitation(text: string, code: string): string {
  return text.includes('{{code}}') ? text.replaceAll('{{code}}', code) : `${text} ${code}`.trim();
}
