import type { WidgetSettings } from '../../src/widget-js/records/widget-record';
import { asSaved } from './as-saved.ts';
import { broken } from './broken.ts';
import { club } from './club.ts';
import { feedback } from './feedback.ts';
import { moves } from './moves.ts';
import { party } from './party.ts';
import { quiz } from './quiz.ts';
import { sale } from './sale.ts';
import { video } from './video.ts';

interface Campaign {
  name: string;
  /** Some end at a certain hour. One that somebody has only begun has nothing drawn. */
  draw?: (now: number) => WidgetSettings;
}

/** What the café's marketing people have made, by hash. */
const campaigns: Record<string, Campaign> = {
  'demo-quiz': { name: 'Какой вы кофе?', draw: () => quiz },
  'demo-feedback': { name: 'Как вам у нас?', draw: () => feedback },
  'demo-club': { name: 'Клуб «Тёплой кружки»', draw: () => club },
  'demo-party': { name: 'Праздник в кофейне', draw: () => party },
  'demo-sale': { name: 'Круассаны, пока тёплые', draw: sale },
  'demo-video': { name: 'Школа бариста', draw: () => video },
  'demo-broken': { name: 'Испорченный', draw: () => broken },
  'demo-empty': { name: 'Ещё не нарисован' },
  ...Object.fromEntries(
    Object.entries(moves).map(([name, widget]) => [
      `demo-move-${name}`,
      { name: `Движение ${name}`, draw: () => widget },
    ]),
  ),
};

export const widgetNames = Object.entries(campaigns).map(([hash, { name }]) => ({ hash, name }));

/** As the widget service answers it; null for a hash that nobody has made. */
export function widgetDefinition(hash: string, now: number): { settings?: unknown } | null {
  return Object.hasOwn(campaigns, hash) ? { settings: asSaved(campaigns[hash].draw?.(now)) } : null;
}
