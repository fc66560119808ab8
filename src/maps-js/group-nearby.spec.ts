import { groupNearby } from './group-nearby';
import { toWorld } from './projection';

it('parts neighbours as the map comes closer', () => {
  const marks = (
    [
      ['Тверская', 55.7652, 37.6046],
      ['Патриаршие', 55.7634, 37.5936],
      ['Покровка', 55.7598, 37.6502],
      ['Казань', 55.7903, 49.1147],
    ] as const
  ).map(([name, ...coordinates]) => ({ name, place: toWorld([...coordinates]) }));
  const groups = (zoom: number) => groupNearby(marks, zoom).map((group) => group.map(({ name }) => name));
  expect(groups(10)).toEqual([['Тверская', 'Патриаршие', 'Покровка'], ['Казань']]);
  expect(groups(12)).toEqual([['Тверская', 'Патриаршие'], ['Покровка'], ['Казань']]);
  expect(groups(14)).toHaveLength(4);
});

it('projects like every street map', () => {
  // On every map of 1024 by 1024 squares this one holds the middle of Moscow.
  const { x, y } = toWorld([55.7539, 37.6208]);
  expect([Math.floor(x * 1024), Math.floor(y * 1024)]).toEqual([619, 320]);
});
