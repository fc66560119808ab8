/*
 * Feeds saved widget settings to transformWidget and compares the record that comes out. The first
 * tests cover how pages and elements hang together: a page made where none was saved, ids matched
 * as text, and what a page takes over from its widget. A table of single elements follows, each
 * saved in an awkward form and read alone in a widget without pages.
 */
import type { WidgetSettings } from '../records/widget-record';
import { transformWidget } from './widget-transformation.service';

/**
 * Takes unknown so that a test can pass half-filled or wrongly typed settings, which the cast then
 * lets through.
 */
const transform = (settings: unknown) =>
  transformWidget({ ...(settings as WidgetSettings), hash: 'quiz', showId: null });

it('puts everything on one page where a widget has none, and leaves out what nobody knows', () => {
  const { pages, elementsProps, margins } = transform({
    elementsProps: [
      { id: 7, elementType: 'rectangle', size: { width: '40' }, sourceElementId: 5 },
      { id: '8', elementType: 'hologram' },
    ],
  });
  // toEqual on a list of one also proves that the hologram was dropped. The page id is taken from
  // the result because it is built from UNIQ_ID.
  expect(elementsProps).toEqual([
    expect.objectContaining({
      id: '7',
      pageId: pages[0].id,
      size: { width: 40, height: 0 },
      sourceElementId: '5',
      rotation: 0,
    }),
  ]);
  // Nothing was saved for margins, yet all four sides must be there as numbers.
  expect(margins).toEqual({ top: 0, right: 0, bottom: 0, left: 0 });
});

// Pages are looked up with ===, so a page saved as 1 and a pageId saved as 1 meet only if both are
// read as '1'. The targets of actions must become text as well.
it('finds pages and elements by what was saved as a number', () => {
  const { pages, elementsProps } = transform({
    pages: [{ id: 1 }, { id: 2 }],
    elementsProps: [
      { id: 7, elementType: 'button', pageId: 1, buttonAction: { type: 'randomPage', pages: [2] } },
      { id: 8, elementType: 'star-rating', pageId: 1, starActions: [{ star: 5, pageId: 2 }] },
    ],
  });
  expect(pages.map(({ id }) => id)).toEqual(['1', '2']);
  expect(elementsProps).toMatchObject([
    { pageId: '1', buttonAction: { pages: ['2'] } },
    { pageId: '1', starActions: [{ star: 5, pageId: '2' }] },
  ]);
});

// An empty string or null counts as unset and lets the widget's value through. A value that is set
// replaces the widget's whole: margins of { bottom: 30 } give top 0, not the widget's 20.
it('lets a page stand where it says itself, and otherwise where its widget does', () => {
  const { pages } = transform({
    margins: { top: 20, left: 20 },
    position: { vertical: 'top', horizontal: 'left' },
    animationMode: 'widgetElements',
    pages: [
      { id: 'first', animationMode: '' },
      { id: 'second', margins: { bottom: 30 }, position: null },
    ],
  });
  expect(pages).toEqual([
    expect.objectContaining({
      margins: { top: 20, left: 20, right: 0, bottom: 0 },
      animationMode: 'widgetElements',
    }),
    expect.objectContaining({
      margins: { top: 0, left: 0, right: 0, bottom: 30 },
      position: { vertical: 'top', horizontal: 'left' },
    }),
  ]);
});

/**
 * Each entry holds a saved element and the part of the result that matters; its key completes the
 * test's title. '1 200,5' becomes 1200.5 and the empty bound beside it disappears. A button state
 * takes what it lacks from the normal one, so a hover text colour of null becomes 'white'.
 */
const saved = {
  'a price that was never set': [
    {
      elementType: 'arbitraryText',
      variables: [
        { type: 'product', variables: [{ value: { price: '340', priceFrom: null, priceTo: '' } }] },
      ],
    },
    { variables: [{ variables: [{ value: { price: '340', priceFrom: undefined } }] }] },
  ],
  'bounds in words': [
    {
      elementType: 'arbitraryText',
      variables: [
        { type: 'integer', label: 'ДОЛЯ', variables: [{ value: ['11', '34'] }, { value: ['1 200,5', ''] }] },
      ],
    },
    { variables: [{ variables: [{ value: [11, 34] }, { value: [1200.5] }] }] },
  ],
  'fonts with one that stands in': [
    { elementType: 'arbitraryText', fontFamily: "'Georgia', serif" },
    { fontFamily: '"Georgia", serif' },
  ],
  'an opacity that was never set': [
    { elementType: 'rectangle', opacity: '', size: { width: '40' } },
    { opacity: 100, size: { width: 40, height: 0 } },
  ],
  'ticks as numbers': [
    { elementType: 'checkbox', checkbox: { checked: 1 }, required: { use: '0', message: '' } },
    { checkbox: { checked: true }, required: { use: false, message: 'Заполните это поле' } },
  ],
  'options with numbers for names': [
    { elementType: 'multiselect', select: { options: [{ id: 1, value: 5, label: null }], defaultOption: 1 } },
    { select: { options: [{ id: '1', value: '5', label: '5' }], defaultOption: '1' } },
  ],
  'a sign that nobody has chosen': [
    { elementType: 'button', icon: { class: '', position: 'left' } },
    { icon: undefined },
  ],
  'a button that stays as it is under the finger': [
    {
      elementType: 'button',
      states: {
        normal: { textColor: 'white', backgroundColor: 'red', border: { size: '2px' } },
        hover: { textColor: null },
        active: null,
      },
    },
    {
      states: {
        hover: { textColor: 'white', backgroundColor: 'red', border: { size: 2 } },
        active: { backgroundColor: 'red' },
      },
    },
  ],
  'the colours of an older button': [
    {
      elementType: 'button',
      colors: { normal: { text: 'white', background: 'black', border: 'red' } },
      imageUrl: '/a.png',
    },
    {
      states: {
        hover: {
          textColor: 'white',
          backgroundColor: 'black',
          border: { size: 1, color: 'red' },
          imageUrl: '/a.png',
        },
      },
    },
  ],
};

// toMatchObject ignores fields that the table doesn't name, but the list must still hold exactly
// one element.
it.each(Object.entries(saved))('reads %s', (_what, [element, read]) => {
  expect(transform({ elementsProps: [element] }).elementsProps).toMatchObject([read]);
});
