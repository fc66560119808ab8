import type { AnimationName } from '../../src/widget-js/records/animation';
import type { ElementSettings, WidgetSettings } from '../../src/widget-js/records/widget-record';
import { coffee } from '../organizations/coffee.ts';
import { colors } from './look.ts';

type WidgetPage = NonNullable<WidgetSettings['pages']>[number];

/** An element that only needs an id where others point to it. */
export type Drawn = ElementSettings extends infer Kind
  ? Kind extends ElementSettings
    ? Omit<Kind, 'id'> & { id?: string }
    : never
  : never;

/** What an element of this type may say beside its place. */
export type Own<Type extends Drawn['elementType']> = Partial<Extract<Drawn, { elementType: Type }>>;

/** A part of a column. It is told where it begins and how wide it may be. */
export interface Block {
  height: number;
  draw(left: number, top: number, width: number): Drawn[];
}

/** Parts from top to bottom; a number is the distance between two of them. */
export type Column = (Block | number)[];

export interface Page {
  settings: WidgetPage;
  elements: Drawn[];
}

export const block = (height: number, own: Drawn): Block => ({
  height,
  draw: (left, top, width) => [{ ...own, position: { left, top }, size: { width, height } }],
});

export function column(parts: Column): Block {
  const heightOf = (part: Block | number) => (typeof part === 'number' ? part : part.height);
  return {
    height: parts.reduce<number>((height, part) => height + heightOf(part), 0),
    draw(left, top, width) {
      let below = top;
      return parts.flatMap((part) => {
        const drawn = typeof part === 'number' ? [] : part.draw(left, below, width);
        below += heightOf(part);
        return drawn;
      });
    },
  };
}

/** Parts of the same width side by side. */
export const beside = (...parts: Block[]): Block => ({
  height: Math.max(...parts.map(({ height }) => height)),
  draw(left, top, width) {
    const own = (width - 8 * (parts.length - 1)) / parts.length;
    return parts.flatMap((part, i) => part.draw(left + i * (own + 8), top, own));
  },
});

/** Takes no room in its column: what follows is drawn over it. The place is counted from where the column stands. */
export const at = (dx: number, dy: number, width: number, part: Block): Block => ({
  height: 0,
  draw: (left, top) => part.draw(left + dx, top + dy, width),
});

interface PageOptions extends Omit<WidgetPage, 'id' | 'title'> {
  width?: number;
  /** Distance between the card's edge and what stands on it. */
  edge?: number;
  /** A cross that closes the widget, or whatever else it does. */
  cross?: boolean | Own<'close'>['cancelAction'];
  color?: string;
}

/** One card with what stands on it. Its title is for those who can't see it. */
export function page(id: string, title: string, parts: Column, options: PageOptions = {}): Page {
  const { width = 340, edge = 24, cross = true, color = colors.surface, ...own } = options;
  const content = column(parts);
  const card = block(content.height, {
    elementType: 'rectangle',
    backgroundColor: color,
    corners: round(16),
    boxShadow: { offsetX: 0, offsetY: 2, blurRadius: 12, spreadRadius: 0, color: 'rgba(51, 33, 26, 0.12)' },
  });
  const wayOut = block(32, {
    elementType: 'close',
    icon: '02-cancel',
    iconColor: colors.text,
    iconSize: 14,
    backgroundColor: colors.fill,
    corners: round(16),
    label: 'Закрыть',
    cancelAction: typeof cross === 'object' ? cross : { type: 'cancel' },
  });
  return {
    settings: { id, title, ...own },
    elements: [
      ...card.draw(0, 0, width),
      ...content.draw(edge, 0, width - 2 * edge),
      ...(cross ? wayOut.draw(width - 48, 16, 32) : []),
    ],
  };
}

export function round(radius: number, below = radius) {
  return { topLeft: radius, topRight: radius, bottomRight: below, bottomLeft: below };
}

export const moving = (appearance: AnimationName, duration = 300, delay = 0) => ({
  appearance,
  appearanceDuration: duration,
  appearanceDelay: delay,
  disappearance: appearance,
  disappearanceDuration: Math.min(duration, 200),
  disappearanceDelay: 0,
});

/** Over the app, in its middle, unless it says otherwise. */
export function popUp(pages: Page[], own: Partial<WidgetSettings> = {}): WidgetSettings {
  return {
    margins: { top: 10, right: 10, bottom: 10, left: 10 },
    position: { vertical: 'center', horizontal: 'center' },
    overlay: { use: true, color: 'rgba(51, 33, 26, 0.56)', clickable: true },
    animationMode: 'page',
    animation: moving('fade', 250),
    zkOrganizationId: coffee.id,
    ...own,
    pages: pages.map(({ settings }) => settings),
    elementsProps: pages
      .flatMap(({ settings, elements }) => elements.map((drawn) => ({ ...drawn, pageId: settings.id })))
      // Those that something points to have small numbers of their own.
      .map((drawn, i) => ({ ...drawn, id: drawn.id ?? String(100 + i) })),
  };
}

/** As wide as the other blocks of the app's main page, on a usual phone. */
export const BLOCK_WIDTH = 358;

/** Among the blocks of the app's main page, as far from the edge as they are. */
export function embedded(pages: Page[], own: Partial<WidgetSettings> = {}): WidgetSettings {
  return popUp(pages, {
    margins: { top: 12, right: 16, bottom: 12, left: 16 },
    overlay: { use: false },
    ...own,
  });
}
