export const WidgetModeType = {
  /** A pop-up over the page. */
  BASIC: 'basic',
  /** The first page drawn once, behind everything else, to take its picture. */
  IMAGE: 'image',
  /** A preview for whoever draws widgets: it has a way out of its own, and nobody hears of it. */
  TEST: 'test',
  /** In a place that the page around it has kept free. */
  STATIC: 'static',
} as const;
export type WidgetModeType = (typeof WidgetModeType)[keyof typeof WidgetModeType];
