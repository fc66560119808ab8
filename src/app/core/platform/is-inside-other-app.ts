import type { AppWindow } from '../start/app-window';
import { telegramWebApp } from './telegram-web-app';

/** Whether a messenger or the like shows this page. Those have no second window: it would take the place of the page. */
export function isInsideOtherApp(page: AppWindow): boolean {
  const { userAgent } = page.navigator;
  // What is a browser of its own says so, after the engine's name.
  const isWebView = /; wv\)/.test(userAgent) || /AppleWebKit(?!.* Safari\/)/.test(userAgent);
  return isWebView || !!telegramWebApp(page)?.initData;
}
