const idName = /(^id|_id|Id)$/;
/** In requests the photos of a rating are named by their ids, too. */
const idListName = /(^ids|_ids|Ids|^images)$/;
/** These come from the phone or from other services, which have forms of their own. */
const foreignIdName = /^device_?id$/i;

type Change = (id: unknown, isOfInterval: boolean) => unknown;

function changeIds(record: object, change: Change, isOfInterval = false): void {
  const members = record as Record<string, unknown>;
  for (const [name, value] of Object.entries(members)) {
    if (Array.isArray(value) && idListName.test(name) && typeof value[0] !== 'object') {
      members[name] = value.map((id) => change(id, false)).filter((id) => id !== null);
    } else if (typeof value === 'object' && value) {
      changeIds(value, change, isOfInterval || name.includes('interval'));
    } else if (idName.test(name) && !foreignIdName.test(name)) {
      members[name] = change(value, isOfInterval);
    }
  }
}

/**
 * Ids are texts in the app, whatever the backend calls them, or compared they would differ. Changes an answer in place,
 * and tells whether its ids were numbers. 0 stands for none there, but for the first of the delivery intervals.
 */
export function idsToTexts(answer: object): boolean {
  let areNumbers = false;
  changeIds(answer, (id, isOfInterval) => {
    if (typeof id !== 'number') return id;
    if (id === 0 && !isOfInterval) return null;
    areNumbers = true;
    return String(id);
  });
  return areNumbers;
}

/** A copy of a request for a backend whose ids are numbers. */
export function idsToNumbers(request: object): object {
  // Forms with pictures are no JSON.
  if (request instanceof FormData) return request;
  const copy = JSON.parse(JSON.stringify(request)) as object;
  // A longer one, or one that begins with a zero, would not come back from a number as it was.
  const isWholeNumber = (id: string) => String(Number(id)) === id && Number.isSafeInteger(Number(id));
  changeIds(copy, (id) => (typeof id === 'string' && isWholeNumber(id) ? Number(id) : id));
  return copy;
}
