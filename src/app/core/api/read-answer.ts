import { ApiResponseEnvelope } from './records/api-response-envelope';

const idName = /(^id|_id|Id)$/;
const idListName = /(^ids|_ids|Ids)$/;

/**
 * Brings a parsed answer into the form that the app relies on, in place, or gives null for something
 * that is no answer.
 */
export function readAnswer(body: unknown): ApiResponseEnvelope | null {
  if (typeof body !== 'object' || !body || Array.isArray(body)) return null;
  const answer = body as ApiResponseEnvelope & { list?: unknown };
  if (answer.list === null) answer.list = [];
  bringIdsToText(answer);
  return answer;
}

/** Some operations give an id as a number that others give as a text; compared they would differ. */
function bringIdsToText(record: object): void {
  const members = record as Record<string, unknown>;
  for (const [name, value] of Object.entries(members)) {
    if (typeof value === 'number') {
      if (idName.test(name)) members[name] = String(value);
    } else if (Array.isArray(value) && idListName.test(name)) {
      members[name] = value.map((id: unknown) => (typeof id === 'number' ? String(id) : id));
    } else if (typeof value === 'object' && value) {
      bringIdsToText(value);
    }
  }
}
