/*
 * Checks how a page's user agent and Telegram data together decide whether another app shows it.
 */
import type { AppWindow } from '../start/app-window';
import { isInsideOtherApp } from './is-inside-other-app';

const iphone = 'iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko)';
/**
 * `more` goes right before the bracket, because the check looks for "; wv)" with the bracket
 * included.
 */
const pixel = (more = '') => `Linux; Android 14; Pixel 8${more}) AppleWebKit/537.36 (KHTML, like Gecko)`;

it.each([
  [`${iphone} Version/17.5 Mobile/15E148 Safari/604.1`, '', false],
  [`${iphone} CriOS/126.0 Mobile/15E148 Safari/604.1`, '', false],
  [`${iphone} Mobile/15E148`, '', true],
  [`${pixel()} Chrome/126.0 Mobile Safari/537.36`, '', false],
  [`${pixel('; wv')} Version/4.0 Chrome/126.0 Mobile Safari/537.36`, '', true],
  ['Android 14; Mobile; rv:127.0) Gecko/127.0 Firefox/127.0', '', false],
  ['Windows NT 10.0) AppleWebKit/537.36 Chrome/126.0 Safari/537.36', 'signed by a messenger', true],
])('tells a browser from a page in another app: %s %s', (userAgent, initData, isInside) => {
  // Telegram's objects are there in every row, so their presence alone decides nothing: the last
  // row has a browser's user agent and counts as inside through `initData`.
  const page = { navigator: { userAgent }, Telegram: { WebApp: { initData } }, TelegramWebviewProxy: {} };
  expect(isInsideOtherApp(page as unknown as AppWindow)).toBe(isInside);
});
