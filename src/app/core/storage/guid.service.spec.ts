/*
 * Fifty separate instances give one text each; the set would shrink if any repeated.
 */
import { GuidService } from './guid.service';

it('makes a new text in the form of a GUID each time', () => {
  const guids = Array.from({ length: 50 }, () => new GuidService().random());
  for (const guid of guids) expect(guid).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);
  expect(new Set(guids).size).toBe(guids.length);
});
