/** A picture's address as a style takes it. It comes from the backend, and a quote in it would end the text. */
export function cssUrl(address: string): string {
  return `url("${address.replace(/["\\\s]/g, encodeURIComponent)}")`;
}
