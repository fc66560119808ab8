import type { ChildFormResult } from '../add-children/child-form-result';

/** The customer's list before and after he has changed it. */
export interface ChildrenChange {
  readonly from: readonly ChildFormResult[];
  readonly to: readonly ChildFormResult[];
}

/** Does to the latest list what the customer has done to the one that he saw. */
export function mergeChildren(
  latest: readonly ChildFormResult[],
  { from, to }: ChildrenChange,
): ChildFormResult[] {
  // Whoever was added here and elsewhere is one child, and so is who was saved by a try without an answer.
  const added = without(without(to, from), without(latest, from));
  return [...without(latest, without(from, to)), ...added];
}

/** One entry goes for each of the others: a list may hold the same child twice, and lose one of them. */
function without(
  children: readonly ChildFormResult[],
  others: readonly ChildFormResult[],
): ChildFormResult[] {
  const left = [...others];
  return children.filter(({ name, birthDate }) => {
    const place = left.findIndex((other) => other.name === name && other.birthDate === birthDate);
    if (place >= 0) left.splice(place, 1);
    return place < 0;
  });
}
