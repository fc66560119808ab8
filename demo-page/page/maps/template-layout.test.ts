/*
 * Checks that createClass() escapes plain values, keeps raw ones as markup, picks the right branch
 * of a condition, and lets an overriding build() call the one it replaces.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import type { Layout } from '../../../src/app/order-options/maps/maps-script.ts';
import { createClass } from './template-layout.ts';

test('shows properties as text, and parts of itself only where one of them holds', () => {
  const opened: unknown[] = [];
  const PointLayout = createClass(
    '<b>{{ properties.name }}</b>{% if properties.isOpen %}открыто{% else %}закрыто{% endif %}{{ properties.note|raw }}',
    {
      build(this: Layout) {
        PointLayout.superclass.build.call(this);
        opened.push(this.getData().properties.get('record'));
      },
    },
  );
  const draw = (properties: Record<string, unknown>) => {
    // A plain object is enough without a browser, because build() only assigns innerHTML.
    const element = { innerHTML: '' } as HTMLElement;
    new PointLayout(element, properties).build();
    return element.innerHTML;
  };
  assert.equal(draw({ name: '<img src=x>', isOpen: true, record: 7 }), '<b>&lt;img src=x&gt;</b>открыто');
  assert.equal(draw({ name: 'Кафе', note: '<i>у метро</i>' }), '<b>Кафе</b>закрыто<i>у метро</i>');
  // The override ran once per drawing, and a property that wasn't given reads as undefined.
  assert.deepEqual(opened, [7, undefined]);
});
