import type { WidgetSettings } from '../../src/widget-js/records/widget-record';

/** What goes wrong when somebody edits a widget by hand. The app around it has to stay as it is. */
export const broken = {
  position: { vertical: 'center', horizontal: 'center' },
  overlay: { use: true, color: 'rgba(51, 33, 26, 0.56)', clickable: true },
  animation: { appearance: 'teleport' },
  pages: [{ id: 'first' }],
  elementsProps: [
    {
      id: '1',
      elementType: 'rectangle',
      pageId: 'first',
      backgroundColor: '#ffffff',
      position: { left: 0, top: 0 },
      size: { width: 340, height: 148 },
    },
    {
      id: '2',
      elementType: 'hologram',
      pageId: 'first',
      position: { left: 0, top: 0 },
      size: { width: 900, height: 900 },
    },
    {
      id: '3',
      elementType: 'arbitraryText',
      pageId: 'first',
      textContent: 'Здесь не всё в порядке',
      position: { left: 16, top: 16 },
      size: { width: 308, height: 40 },
    },
    {
      id: '4',
      elementType: 'button',
      pageId: 'first',
      title: 'На страницу, которой нет',
      buttonAction: { type: 'page', pageId: 'nowhere' },
      position: { left: 24, top: 72 },
      size: { width: 292, height: 52 },
    },
    {
      id: '5',
      elementType: 'button',
      pageId: 'nowhere',
      title: 'Ничья кнопка',
      position: { left: 24, top: 700 },
      size: { width: 292, height: 52 },
    },
  ],
} as unknown as WidgetSettings;
