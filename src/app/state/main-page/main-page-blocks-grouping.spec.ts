/*
 * Checks that grouping merges the stamps blocks and restarts full counters without changing its
 * input, and that nulls from the backend are gone once the answer has been read.
 */
import { readMainPage } from './main-page.records';
import { MainPageBlocksGrouping } from './main-page-blocks-grouping';

it('gathers the stamps blocks at the place of the first and empties full counters', () => {
  const counter = { max_value: 6 };
  const answer = readMainPage({
    blocks: [
      { type: 'text', id: 't' },
      { type: 'shtamps', id: 'a', counter, counter_value: [{ value: 6 }, { value: 3 }] },
      { type: 'slider', id: 's' },
      { type: 'shtamps', id: 'b', counter: {}, counter_value: [{ value: 0 }, { value: 4 }] },
    ],
  });
  // A deep copy: a shallow one would share the blocks and hide a change made to them.
  const received = structuredClone(answer);

  const { blocks } = MainPageBlocksGrouping(answer);

  expect(blocks.map(({ id }) => id)).toEqual(['t', 'a', 's']);
  expect(blocks[1].isCommon).toBe(true);
  // With a maximum of 6, the 6 becomes 0 and the 3 stays. Block b names no maximum, so its values
  // pass unchanged.
  expect(blocks[1].data?.map((block) => block.counter_value)).toEqual([
    [{ value: 0 }, { value: 3 }],
    [{ value: 0 }, { value: 4 }],
  ]);
  // The same answer comes out of the cache again and must group to the same page.
  expect(answer).toEqual(received);
});

// A required text such as name becomes an empty string, while null entries and optional fields
// drop out.
it('takes what the backend sends as null for missing', () => {
  const blocks = [
    null,
    { type: 'slider', style: null, slider_content: [null, { file: 'a.png', title: null }] },
    { type: 'shtamps', counter: null },
  ];
  expect(MainPageBlocksGrouping(readMainPage({ blocks })).blocks).toEqual([
    { type: 'slider', slider_content: [{ file: 'a.png', name: '' }] },
    { type: 'shtamps', data: [{ type: 'shtamps' }], isCommon: true },
  ]);
});
