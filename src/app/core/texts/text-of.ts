/** The words of server markup, for places that show plain text. */
export function textOf(html: string | null | undefined): string {
  if (!html || !/[<&]/.test(html)) return html ?? '';
  // In a document of its own, where nothing runs and nothing is fetched.
  return new DOMParser().parseFromString(html, 'text/html').body.textContent.trim();
}
