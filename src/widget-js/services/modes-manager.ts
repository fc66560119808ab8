import { WidgetModeType } from '../enums/widget-mode-type';

interface ModeHandlers {
  onBasic?: () => void;
  onImage?: () => void;
  onTest?: () => void;
  onStatic?: () => void;
  /** For modes that have no handler of their own. */
  onDefault?: () => void;
}

export type ModesManager = (handlers: ModeHandlers) => void;

/** Runs what one way of showing a widget asks for. */
export function getModesManager(mode: WidgetModeType): ModesManager {
  const names = {
    [WidgetModeType.BASIC]: 'onBasic',
    [WidgetModeType.IMAGE]: 'onImage',
    [WidgetModeType.TEST]: 'onTest',
    [WidgetModeType.STATIC]: 'onStatic',
  } as const;
  return (handlers) => (handlers[names[mode]] ?? handlers.onDefault)?.();
}
