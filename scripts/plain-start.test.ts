/*
 * Feeds small made-up builds, maps from file name to text, to withPlainStart and checks the map
 * that comes back. One test follows a rewritten start as far as running it, four cases each hold
 * one thing that makes the rewrite give up, and the last has a file name that is refused with an
 * error.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { runInNewContext } from 'node:vm';
import { withPlainStart } from './plain-start.ts';

const build = (start: string, later: string, startName = 'main-AAAAAAAA.js') =>
  new Map([
    ['index.html', `<script src="${startName}" type="module"></script>`],
    [startName, start],
    ['chunk-BBBBBBBB.js', later],
  ]);

test('hands the parts of a plain start to later modules, all under new names', () => {
  // The inner "let a" hides the exported one, so a=2 does not count as a late change. "if" can be
  // an exported name but not a variable, hence "if as c".
  const files = build(
    'let a;a=1;function b(){let a;a=2;return import("./chunk-BBBBBBBB.js")}export{a as if,b};\n',
    'import{if as c,b}from"./main-AAAAAAAA.js";import{d}from"./chunk-CCCCCCCC.js";import"./main-AAAAAAAA.js";b(c,d);',
  );
  const changed = withPlainStart(files);
  const [page, start, later] = [...changed.keys()];
  assert.match(start, /^main-[\w-]{8}\.js$/);
  assert.match(later, /^chunk-[\w-]{8}\.js$/);
  assert.ok(!files.has(start) && !files.has(later));
  assert.equal(changed.get(page), `<script src="${start}" defer></script>`);
  assert.equal(
    changed.get(later),
    'const{if:c,b}=self.startParts;import{d}from"./chunk-CCCCCCCC.js";b(c,d);',
  );

  const script = changed.get(start)!;
  assert.ok(script.startsWith('//# allFunctionsCalledOnLoad\n') && script.includes(`./${later}`));
  const self: { startParts?: { if: number; b: () => unknown } } = {};
  // b is only looked at, not called, so its import is never tried.
  runInNewContext(script, { self });
  assert.deepEqual([self.startParts?.if, typeof self.startParts?.b], [1, 'function']);
});

for (const [trouble, start, later, reason] of [
  ['imports a module', 'import{a}from"./chunk-BBBBBBBB.js";export{a};', '', /import/],
  ['asks for its own address', 'let a=import.meta.url;export{a};', '', /import\.meta/],
  ['changes a part later', 'let a=1;function b(){a=2}export{a,b};', '', /later: .*a=2/s],
  ['is needed as a whole', 'let a=1;export{a};', 'export*from"./main-AAAAAAAA.js";', /another way/],
] as const)
  test(`leaves a start that ${trouble} as it is, and says so`, ({ mock }) => {
    const warn = mock.method(console, 'warn', () => undefined);
    const files = build(start, later);
    // The very same map, not an equal copy: makeStartPlain tells by identity that no file has to
    // be written.
    assert.equal(withPlainStart(files), files);
    assert.match(String(warn.mock.calls[0].arguments[0]), reason);
  });

test('refuses names that phones would not keep', () => {
  // Ten signs instead of eight. This check stands before the try, so it throws instead of warning.
  assert.throws(() => withPlainStart(build('', '', 'main-AAAAAAAAAA.js')), /main-AAAAAAAAAA\.js/);
});
