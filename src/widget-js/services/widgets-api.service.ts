import { getAddress, getBridge } from '../constants/addresses';
import type { WidgetRecord, WidgetSettings } from '../records/widget-record';
import { transformWidget } from './widget-transformation.service';

/** How long a widget may take to come: later, whoever has asked for it is busy with something else. */
const PATIENCE_MS = 10_000;

/** A widget as marketing has drawn it, ready to be shown. */
export async function getWidgetProps(hash: string): Promise<WidgetRecord> {
  const answer = await ask<{ settings?: WidgetSettings }>(encodeURIComponent(hash));
  if (!answer?.settings) throw new Error('Widget properties are undefined');
  return transformWidget({ ...answer.settings, hash, showId: null });
}

/** Registers a show. A widget that follows another one is a show of the same visit: it names the one before. */
export async function getWidgetShowId(widgetHash: string, widgetShowId: string | null): Promise<string> {
  const sessionKey = (!widgetShowId && getBridge().getSessionKey?.()) || '';
  const answer = await ask<{ widgetShowId?: string }>('register', {
    method: 'POST',
    headers: { 'Content-Type': 'application/json;charset=utf-8' },
    body: JSON.stringify({ widgetHash, widgetShowId, sessionKey }),
  });
  if (!answer?.widgetShowId) throw new Error('Widget registration failed');
  return answer.widgetShowId;
}

async function ask<Answer>(path: string, request?: RequestInit): Promise<Answer | null> {
  const response = await fetch(`${getAddress('widgetUrl')}/${path}`, {
    ...request,
    signal: AbortSignal.timeout(PATIENCE_MS),
  });
  return response.ok ? ((await response.json()) as Answer | null) : null;
}
