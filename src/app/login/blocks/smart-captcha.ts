import type { AppWindow } from '../../core/start/app-window';

/** What the app uses of the captcha script that the host page may load. */
export interface SmartCaptcha {
  render(
    container: HTMLElement,
    options: { sitekey: string; hl: string; invisible: boolean; webview: boolean; hideShield: boolean },
  ): number;
  subscribe(widgetId: number, event: 'success', listener: (token: string) => void): () => void;
  /** The task was solved, or closed unsolved. */
  subscribe(widgetId: number, event: 'challenge-hidden', listener: () => void): () => void;
  subscribe(widgetId: number, event: 'network-error', listener: () => void): () => void;
  execute(widgetId: number): void;
  reset(widgetId: number): void;
}

export const smartCaptcha = (page: AppWindow): SmartCaptcha | undefined =>
  (page as { smartCaptcha?: SmartCaptcha }).smartCaptcha;
