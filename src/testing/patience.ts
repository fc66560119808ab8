/** For `vi.waitFor` and `vi.waitUntil`: a machine with much else to do needs longer than their second. */
export const PATIENCE = { timeout: 20_000 };
