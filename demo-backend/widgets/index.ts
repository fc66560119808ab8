import type { WidgetSettings } from '../../src/widget-js/records/widget-record';
import { broken } from './broken.ts';
import { club } from './club.ts';
import { feedback } from './feedback.ts';
import { moves } from './moves.ts';
import { party } from './party.ts';
import { quiz } from './quiz.ts';
import { sale } from './sale.ts';
import { video } from './video.ts';

/** What the café's marketing people have drawn, by hash. */
const widgets = (now: number): Record<string, WidgetSettings | undefined> => ({
  'demo-quiz': quiz,
  'demo-feedback': feedback,
  'demo-club': club,
  'demo-party': party,
  'demo-sale': sale(now),
  'demo-video': video,
  'demo-broken': broken,
  // Begun, and never drawn.
  'demo-empty': undefined,
  ...moves,
});

/** As the widget service answers it; null for a hash that nobody has made. */
export function widgetDefinition(hash: string, now: number): { settings?: WidgetSettings } | null {
  const all = widgets(now);
  return Object.hasOwn(all, hash) ? { settings: all[hash] } : null;
}
