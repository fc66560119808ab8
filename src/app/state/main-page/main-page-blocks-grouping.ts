import type { MainPageBlock, MainPageResponse } from './main-page.records';

const isStamps = ({ type }: MainPageBlock): boolean => type === 'shtamps';

/** A full stamp card starts anew: its next stamp is the first one. */
function restartFullCounters(block: MainPageBlock): MainPageBlock {
  if (!isStamps(block) || !block.counter || !Object.keys(block.counter).length) return block;
  const max = block.counter.max_value ?? 0;
  return {
    ...block,
    counter_value: block.counter_value?.map((entry) =>
      entry.value === max ? { ...entry, value: 0 } : entry,
    ),
  };
}

/** Gathers all stamps blocks in one, at the place of the first. */
export function MainPageBlocksGrouping(response: MainPageResponse): MainPageResponse {
  const blocks = response.blocks.map(restartFullCounters);
  const data = blocks.filter(isStamps);
  return {
    ...response,
    blocks: blocks.flatMap((block) => {
      if (!isStamps(block)) return block;
      return block === data[0] ? { ...block, data, isCommon: true } : [];
    }),
  };
}
