/*
 * Builds a layout class from a template string, draws it into a detached element twice and
 * compares the HTML, while an overridden `build` notes one property per drawing.
 */
import type { Layout } from '../app/order-options/maps/maps-script';
import { createClass } from './template-layout';

it('shows properties as text, and parts of itself only where one of them holds', () => {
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
    const element = document.createElement('div');
    new PointLayout(element, properties).build();
    return element.innerHTML;
  };
  // Without `raw`, angle brackets come out escaped. A missing `note` leaves nothing behind, not
  // the word "undefined".
  expect(draw({ name: '<img src=x>', isOpen: true, record: 7 })).toBe('<b>&lt;img src=x&gt;</b>открыто');
  expect(draw({ name: 'Кафе', note: '<i>у метро</i>' })).toBe('<b>Кафе</b>закрыто<i>у метро</i>');
  expect(opened).toEqual([7, undefined]);
});
