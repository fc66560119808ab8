/*
 * Feeds detectBrowser shortened user agents and compares the name and main version, including
 * browsers that also call themselves Chrome or Safari.
 */
import { detectBrowser } from './browser-name';

// In the second row "Version/4.0" outranks "Chrome/120"; the last row names no known product and
// falls back to appName and appVersion.
it.each([
  ['Macintosh; Intel Mac OS X 10_15_7) AppleWebKit/605.1.15 Version/17.4 Safari/605.1.15', 'Safari', '17'],
  ['Linux; Android 13) AppleWebKit/537.36 Version/4.0 Chrome/120.0.0.0 Mobile Safari/537.36', 'Chrome', '4'],
  ['Linux; Android 13) AppleWebKit/537.36 Chrome/120.0.0.0 Mobile Safari/537.36', 'Chrome', '120'],
  ['Windows NT 10.0) AppleWebKit/537.36 Chrome/90.0.1 Safari/537.36 OPR/76.0.1', 'Opera', '76'],
  ['Windows NT 10.0) AppleWebKit/537.36 Chrome/64.0.1 Safari/537.36 Edge/17.17134', 'Edge', '17'],
  ['X11; Linux x86_64; rv:121.0) Gecko/20100101 Firefox/121.0', 'Firefox', '121'],
  ['Windows NT 10.0; WOW64; Trident/7.0; rv:11.0) like Gecko', 'IE', '11'],
  ['Some television', 'Netscape', '5.0'],
])('tells the browser of "%s"', (rest, name, version) => {
  const userAgent = `Mozilla/5.0 (${rest}`;
  expect(detectBrowser({ userAgent, appName: 'Netscape', appVersion: '5.0' })).toEqual([name, version]);
});
