/*
 * Tries the waiting time at its edges: 60 seconds still block a phone code and 61 do not, with 900
 * and 901 for mail.
 */
import { activeStamp } from './auth-restriction';

const now = 1_700_000_000_000;
const ago = (seconds: number) => String(now - seconds * 1000);

// A stamp from the future blocks nothing, and a newer mail code (8 seconds ago) lifts the block of
// a phone code (9 seconds ago).
it.each([
  ['phone', { authTimeMsPhone: ago(60) }, true],
  ['phone', { authTimeMsPhone: ago(61) }, false],
  ['phone', { authTimeMsEmail: ago(5) }, false],
  ['phone', { authTimeMsPhone: ago(-86_400) }, false],
  ['email', { authTimeMsEmail: ago(900) }, true],
  [null, { authTimeMsEmail: ago(901) }, false],
  ['phone', null, false],
  ['phone', { authTimeMsPhone: ago(9), authTimeMsEmail: ago(8) }, false],
])('a code asked for in mode %s with %o blocks the next one: %s', (mode, record, blocks) => {
  expect(activeStamp(record, mode, now) !== null).toBe(blocks);
});
