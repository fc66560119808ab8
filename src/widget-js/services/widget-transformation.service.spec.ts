import type { ButtonProps } from '../records/action-props';
import type { WidgetSettings } from '../records/widget-record';
import { transformWidget } from './widget-transformation.service';

const transform = (settings: unknown) =>
  transformWidget({ ...(settings as WidgetSettings), hash: 'quiz', showId: null });

it('puts everything on one page where a widget has none, and leaves out what nobody knows', () => {
  const { pages, elementsProps, margins } = transform({
    elementsProps: [
      { id: 7, elementType: 'rectangle', size: { width: '40' }, sourceElementId: 5 },
      { id: '8', elementType: 'hologram' },
    ],
  });
  expect(elementsProps).toEqual([
    expect.objectContaining({
      id: '7',
      pageId: pages[0].id,
      size: { width: 40, height: 0 },
      sourceElementId: '5',
      rotation: 0,
    }),
  ]);
  expect(margins).toEqual({ top: 0, right: 0, bottom: 0, left: 0 });
});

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

it('reads the colours of an older button as its states', () => {
  const colors = { text: 'white', background: 'black', border: 'red' };
  const [button] = transform({
    elementsProps: [
      {
        id: '1',
        elementType: 'button',
        colors: { normal: colors, hover: colors, active: colors },
        imageUrl: '/a.png',
      },
    ],
  }).elementsProps;
  expect((button as ButtonProps).states.hover).toMatchObject({
    textColor: 'white',
    backgroundColor: 'black',
    border: { size: '1px', color: 'red' },
    imageUrl: '/a.png',
  });
});
