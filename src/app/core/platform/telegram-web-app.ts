import type { AppWindow } from '../start/app-window';

/** What the app uses of the object that the mini-app host puts on the page. */
export interface TelegramWebApp {
  /** Signed by the host; empty outside a mini app. */
  initData: string;
  disableVerticalSwipes(): void;
  expand(): void;
  close(): void;
  showScanQrPopup(options: { text: string }, callback: (text: string) => boolean): void;
  onEvent(event: string, listener: () => void): void;
  offEvent(event: string, listener: () => void): void;
}

export const telegramWebApp = (page: AppWindow): TelegramWebApp | undefined =>
  (page as { Telegram?: { WebApp?: TelegramWebApp } }).Telegram?.WebApp;
