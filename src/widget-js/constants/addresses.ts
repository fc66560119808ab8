import type { EventFields } from '../records/widget-events';

/**
 * Where the engine and the page around it meet. Whoever comes first makes it; a page may name other services there
 * than the built-in ones.
 */
export interface EcomBridge extends Partial<typeof builtIn> {
  processEvent?: (name: string, fields: EventFields) => void;
  getSessionKey?: () => string | null;
  /** Where pop-ups stand that are asked for now. It may be out of sight for a while, and so are they. */
  getPlace?: () => HTMLElement;
  /** Windows for other sites, where the page has a way of its own to open them. */
  siteWindow?: {
    open(address: string): void;
    /** Opens one at once for what `work` will open, since browsers allow it only in answer to a tap. */
    openDuring(work: () => Promise<void>): Promise<void>;
  };
  widget?: object;
}

const builtIn = {
  /** Keeps the widgets and counts their shows. */
  widgetUrl: 'https://events.tavik.example/widgets',
  /** Takes new members of the loyalty programme. */
  leadUrl: 'https://api.zk.example/api/',
  /** Script that watches the players of one video service. */
  youtubeApiUrl: 'https://www.youtube.com/iframe_api',
  /** A video's id follows. */
  youtubeEmbedUrl: 'https://www.youtube.com/embed/',
  vimeoEmbedUrl: 'https://player.vimeo.com/video/',
  /** Fetches the shapes that pictures are cut into, for services that let no other site read theirs. */
  maskProxyUrl: '',
};

const page = window as Window & { ecom?: EcomBridge };

export function getBridge(): EcomBridge {
  return (page.ecom ??= {});
}

export function getAddress(name: keyof typeof builtIn): string {
  return getBridge()[name] ?? builtIn[name];
}

const script = document.currentScript;
/** Lies beside the engine's script, wherever the page has taken that from. */
export const STYLESHEET_URL = new URL(
  'assets/styles/widgetBundle.css',
  script instanceof HTMLScriptElement ? script.src : document.baseURI,
).href;
