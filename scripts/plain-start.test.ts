import assert from 'node:assert/strict';
import { test } from 'node:test';
import { splitParts, takeParts } from './plain-start.ts';

test('takes the exports off a module', () => {
  const { code, parts } = splitParts('let a;a=1;function b(){let a;a=2}export{a as if,b};');
  assert.equal(code, 'let a;a=1;function b(){let a;a=2}');
  assert.deepEqual(
    [...parts],
    [
      ['if', 'a'],
      ['b', 'b'],
    ],
  );
});

for (const [module, fault] of [
  ['let a=1;function b(){a=2}export{a,b};', /would not see .*:\n.*a=2/],
  ['import{a}from"./a.js";export{a};', /No plain script can have this: import/],
  ['export const a=1;', /No plain script can have this: export/],
] as const)
  test(`refuses ${module}`, () => assert.throws(() => splitParts(module), fault));

test('lets later modules find the parts on the page', () => {
  const module = 'import{a as b,c}from"./main-1.js";import{d}from"./chunk-2.js";import"./main-1.js";b(c,d);';
  assert.equal(
    takeParts(module, 'main-1.js'),
    'const{a:b,c}=self.startParts;import{d}from"./chunk-2.js";b(c,d);',
  );
  assert.throws(() => takeParts('export*from"./main-1.js";', 'main-1.js'), /in another way/);
});
