/*
 * Checks at which zoom neighbouring marks part, and that the projection agrees with the usual map
 * squares.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { groupNearby } from './group-nearby.ts';
import { toWorld } from '../../../demo-backend/town/projection.ts';

test('parts neighbours as the map comes closer', () => {
  const marks = (
    [
      ['Тверская', 55.7652, 37.6046],
      ['Патриаршие', 55.7634, 37.5936],
      ['Покровка', 55.7598, 37.6502],
      ['Казань', 55.7903, 49.1147],
    ] as const
  ).map(([name, ...coordinates]) => ({ name, place: toWorld([...coordinates]) }));
  // Names keep the order of the marks, within groups and between them, and deepEqual relies on it.
  const groups = (zoom: number) => groupNearby(marks, zoom).map((group) => group.map(({ name }) => name));
  assert.deepEqual(groups(10), [['Тверская', 'Патриаршие', 'Покровка'], ['Казань']]);
  assert.deepEqual(groups(12), [['Тверская', 'Патриаршие'], ['Покровка'], ['Казань']]);
  assert.equal(groups(14).length, 4);
});

test('projects like every street map', () => {
  // On every map of 1024 by 1024 squares this one holds the middle of Moscow.
  const { x, y } = toWorld([55.7539, 37.6208]);
  // For x: (37.6208 + 180) / 360 × 1024 is about 619.01. Rows count from the north.
  assert.deepEqual([Math.floor(x * 1024), Math.floor(y * 1024)], [619, 320]);
});
