/** Resolves at once, or when the customer comes back from another app or tab. */
export async function whenSeen(document: Document): Promise<void> {
  if (!document.hidden) return;
  await new Promise((seen) => document.addEventListener('visibilitychange', seen, { once: true }));
}
