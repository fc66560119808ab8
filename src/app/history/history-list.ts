import type { HistoryEntry } from './history-entry';

/** As much of a history as has been loaded. */
export interface HistoryList {
  entries: HistoryEntry[];
  hasMore: boolean;
  /** Its first page, for the first time or anew. */
  isLoading: boolean;
  isLoadingMore: boolean;
  hasFailed: boolean;
}

export type HistoryPage = Pick<HistoryList, 'entries' | 'hasMore'>;

export const emptyHistory: HistoryList = {
  entries: [],
  hasMore: false,
  isLoading: false,
  isLoadingMore: false,
  hasFailed: false,
};

/** The first page anew. What the customer had loaded below it stays, or he would lose his place. */
export function renewHistory(list: HistoryList, { entries, hasMore }: HistoryPage): HistoryList {
  const seam = list.entries.findLastIndex(({ id }) => id === entries.at(-1)?.id);
  const below = hasMore && seam >= 0 ? list.entries.slice(seam + 1) : [];
  return {
    ...emptyHistory,
    entries: [...entries, ...below],
    hasMore: below.length ? list.hasMore : hasMore,
  };
}

/** The next page. A purchase made since the last one has moved some of its entries down, which are there already. */
export function extendHistory(list: HistoryList, { entries, hasMore }: HistoryPage): HistoryList {
  const known = new Set(list.entries.map(({ id }) => id));
  return { ...list, entries: [...list.entries, ...entries.filter(({ id }) => !known.has(id))], hasMore };
}
