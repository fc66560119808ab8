/** What the app uses of the object that the mini-app host puts on the page. */
export interface TelegramWebApp {
  /** Signed by the host; empty outside a mini app. */
  initData: string;
  /** Only how the frame behaves, so not all messengers have it. */
  disableVerticalSwipes?(): void;
  expand?(): void;
  close(): void;
  showScanQrPopup(options: { text: string }, callback: (text: string) => boolean): void;
  onEvent(event: string, listener: () => void): void;
  offEvent(event: string, listener: () => void): void;
}

/**
 * Only where a messenger is around the page, as its frame or behind the bridge of its web view. In any other browser the
 * messenger's script takes its data from the address, where whoever made the link has put them.
 */
export function telegramWebApp(page: Window): TelegramWebApp | undefined {
  const hasMessenger = 'TelegramWebviewProxy' in page || page.parent !== page.self;
  return hasMessenger ? (page as { Telegram?: { WebApp?: TelegramWebApp } }).Telegram?.WebApp : undefined;
}

/** Whom the messenger has signed for: its own number for him, or nothing. */
export function messengerAccount(page: Window): string {
  const user = new URLSearchParams(telegramWebApp(page)?.initData).get('user') ?? '';
  return /"id":(\d+)/.exec(user)?.[1] ?? '';
}
