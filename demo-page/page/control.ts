import type { ControlApi } from '../../demo-backend/control.ts';

/** Asks the demo backend to play a part of the world around the app. Rejects with its reason when it refuses. */
export async function control<Name extends keyof ControlApi>(
  name: Name,
  request: ControlApi[Name]['request'],
): Promise<ControlApi[Name]['response']> {
  const answer = await fetch(`/demo/api/${name}`, { method: 'POST', body: JSON.stringify(request) });
  const response = (await answer.json()) as unknown;
  if (!answer.ok) throw new Error((response as { error: string }).error);
  return response as ControlApi[Name]['response'];
}
