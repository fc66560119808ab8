import type { WidgetGlobalApi } from '../../src/widget-js/index';
import type { WidgetElementCustomProps, WidgetSettings } from '../../src/widget-js/records/widget-record';

/** Asks the widget engine inside the app for what the app itself never asks, or not with all that it takes. */
export const widgetList = document.getElementById('widget') as HTMLSelectElement;
const gifts = document.getElementById('widget-gifts') as HTMLInputElement;
const picture = document.getElementById('widget-picture') as HTMLIFrameElement;

const prize = { gamification_id: 'demo-game', id: 'prize' };

/** Today's menu in place of the usual one, and an offer that ends in a moment. Each widget takes what is for it. */
const ownValues = (): WidgetElementCustomProps[] => {
  const dishes = ['Тыквенный суп', 'Круассан', 'Какао'];
  return widgetList.value === 'demo-sale'
    ? [{ id: '1', timestamp: { type: 'inTime', value: Date.now() + 15_000 } }]
    : [{ id: '7', dynamicOptions: dishes.map((label, i) => ({ id: String(i), value: label, label })) }];
};

/** A place among the blocks of the app's main page, made anew each time. */
function makePlace(page: Document): string {
  const blocks = page.querySelector('app-main .blocks');
  if (!blocks) throw new Error('Откройте главную страницу приложения');
  page.getElementById('demo-widget')?.remove();
  const place = Object.assign(page.createElement('div'), { id: 'demo-widget' });
  blocks.prepend(place);
  place.scrollIntoView({ behavior: 'smooth', block: 'center' });
  return place.id;
}

/** What an editor of widgets would show in its list. The engine draws the page, here it is only copied. */
function showPicture(page: HTMLElement, styles: string): void {
  picture.hidden = false;
  picture.style.width = `${page.offsetWidth}px`;
  picture.style.height = `${page.offsetHeight}px`;
  picture.srcdoc = `<link rel="stylesheet" href="${styles}"><body style="margin: 0">${page.outerHTML}`;
}

export async function playWidget(frame: HTMLIFrameElement, way: string): Promise<void> {
  const app = frame.contentWindow as Window & { ecom?: { widget?: WidgetGlobalApi; widgetUrl?: string } };
  const engine = app.ecom?.widget;
  if (!engine) throw new Error('Приложение ещё не загрузило виджеты');
  const hash = widgetList.value;
  const own = gifts.checked ? ownValues() : [];
  if (way === 'show') void engine.show(hash, null, gifts.checked ? prize : undefined, own);
  else if (way === 'preview') void engine.preview(hash, own);
  else if (way === 'embed') void engine.embed(hash, makePlace(app.document), own);
  else {
    const answer = await fetch(`${app.ecom?.widgetUrl}/${hash}`);
    const { settings } = (await answer.json()) as { settings?: WidgetSettings };
    if (!settings) throw new Error('У виджета нет рисунка');
    const page = engine.getPreviewImage(settings);
    await new Promise((drawn) => app.requestAnimationFrame(drawn));
    showPicture(page, new URL('widget-js/assets/styles/widgetBundle.css', app.document.baseURI).href);
  }
}
