/**
 * Reads browser and system versions out of the user agent. The leftmost product wins, so
 * "Chrome/120 … Safari/537" is Chrome.
 */
const products = /(opera|chrome|safari|firefox|msie|trident(?=\/))\/?\s*(\d+)/i;

/** The browser's name and main version, as the backend's statistics know them. */
export function detectBrowser({
  userAgent,
  appName,
  appVersion,
}: Pick<Navigator, 'userAgent' | 'appName' | 'appVersion'>): [name: string, version: string] {
  const [, product, productVersion] = products.exec(userAgent) ?? [];
  if (/trident/i.test(product)) {
    return ['IE', /\brv[ :]+(\d+)/.exec(userAgent)?.[1] ?? ''];
  }
  // Opera and Edge name Chrome first, so their own mark is looked for after it.
  if (product === 'Chrome') {
    const [, successor, version] = /\b(OPR|Edge)\/(\d+)/.exec(userAgent) ?? [];
    if (successor) return [successor === 'OPR' ? 'Opera' : successor, version];
  }
  const [name, version] = product ? [product, productVersion] : [appName, appVersion];
  // "Version/17.4" beats "Safari/605" and gives 17.
  return [name, /version\/(\d+)/i.exec(userAgent)?.[1] ?? version];
}

export function detectSystemVersion({ userAgent }: Pick<Navigator, 'userAgent'>): string {
  // "10_15_7" becomes "10.15.7"; an unknown system gives an empty text.
  const [, version = ''] =
    /(?:Android|Windows NT|CPU (?:iPhone )?OS|Mac OS X) ([\d._]+)/.exec(userAgent) ?? [];
  return version.replaceAll('_', '.');
}
