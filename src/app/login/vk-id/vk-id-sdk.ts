import type { AppWindow } from '../../core/start/app-window';

/** What the app uses of the VK ID script that the host page may load. */
export interface VkIdSdk {
  Config: {
    init(options: {
      app: number;
      redirectUrl: string;
      codeChallenge: string;
      state: string;
      scope: string;
      mode: string;
    }): void;
  };
  ConfigAuthMode: { Redirect: string };
  OneTap: new () => {
    render(options: { container: HTMLElement; scheme: string; lang: number }): {
      on(event: string, listener: () => void): unknown;
    };
  };
  WidgetEvents: { ERROR: string };
  Languages: { RUS: number };
  Scheme: { LIGHT: string };
}

export const vkIdSdk = (page: AppWindow): VkIdSdk | undefined => (page as { VKIDSDK?: VkIdSdk }).VKIDSDK;
