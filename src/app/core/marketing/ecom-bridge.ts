/**
 * Where the app and the widget engine meet on the page. Whoever comes first makes it, the other adds its members, and
 * a host page may have left settings for the engine there.
 */
export interface EcomBridge {
  processEvent?: (name: string, fields: Record<string, unknown>) => void;
  getSessionKey?: () => string | null;
  /** Where pop-ups stand that are asked for now. */
  getPlace?: () => HTMLElement;
  /** Windows for the sites to which widgets lead. */
  siteWindow?: {
    open(address: string): void;
    openDuring(work: () => Promise<void>): Promise<void>;
  };
  /** There as soon as the engine's script has run. */
  widget?: WidgetEngine;
}

/** What the app asks of the engine, which can do more. */
export interface WidgetEngine {
  /** Tells, once it is decided, whether the widget has come. */
  show(hash: string, showId: string | null, gamification?: unknown, customProps?: unknown): Promise<boolean>;
  close(hash: string, showId: string | null): void;
  embed(hash: string, containerId: string, customProps?: unknown): void;
}
