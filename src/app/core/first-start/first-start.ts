/** What the host page has asked the backend on a new device, while the app was still on its way. */
export interface FirstStart {
  /** The device's own from now on. */
  token: string;
  /** The answers under their questions. */
  answers: Map<string, Promise<object>>;
}

/** Only who asks the same gets the answer. */
export function questionKey(url: string, token: string | null, body: unknown): string {
  return JSON.stringify([url, token, body]);
}
