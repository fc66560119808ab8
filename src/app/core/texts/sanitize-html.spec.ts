/*
 * Runs samples of server markup through `sanitizeHtml` and looks at the elements a browser makes
 * of the result. Some samples must come through unchanged, others must lose what could run code or
 * replace the app, while the text around them stays. Rules for frames are checked on `cleanMarkup`
 * of the widget too, so both ways of cleaning must agree on them.
 */
import { cleanMarkup } from '../../../widget-js/services/clean-markup';
import { sanitizeHtml } from './sanitize-html';

const clean = (html: string) => {
  const place = document.createElement('div');
  // Parses the cleaned string a second time, as an `innerHTML` binding does, so markup that only
  // comes to life in that second parse is caught as well.
  place.innerHTML = sanitizeHtml(html);
  return place;
};

describe('sanitizeHtml', () => {
  it.each([
    '<p class="offer" style="color: red; margin: 0px;">Скидка</p>',
    '<table border="1"><tbody><tr><td colspan="2">1</td></tr></tbody></table>',
    '<img src="https://cdn.example/latte.png" alt="Латте" width="100">',
    '<img src="data:image/png;base64,iVBORw0KGgo=">',
    '<button class="button order-delivery" data-id="7">Заказать</button>',
    '<b class="choose-sale-point" sale-point-id="7">Забрать на Арбате</b>',
    '<a href="#/shop/cart">В корзину</a>',
    '<a href="tel:+79161234567">Позвонить</a><a href="mailto:a@b.ru">Написать</a>',
    '<a href="tg://resolve?domain=cafe">Чат</a><a href="whatsapp://send?phone=7916">Чат</a>',
    '<a href="geo:55.75,37.61">Маршрут</a><a href="yandexnavi://build_route">Маршрут</a>',
  ])('leaves as it is: %s', (html) => {
    expect(clean(html).innerHTML).toBe(html);
  });

  it.each([
    '<script>steal()</script>',
    '<img src="x" onerror="steal()">',
    '<a href="javascript:steal()">x</a>',
    '<a href=" java\nscript:steal()">x</a>',
    '<svg><a xlink:href="javascript:steal()"><text>x</text></a></svg>',
    '<iframe src="javascript:steal()"></iframe>',
    '<iframe srcdoc="<script>steal()</script>"></iframe>',
    '<iframe src="http://evil.example/steal"></iframe>',
    '<object data="steal.swf"></object><embed src="steal.swf">',
    '<meta http-equiv="refresh" content="0;url=//steal">',
  ])('takes the harm out of: %s', (html) => {
    const place = clean(`<p>до</p>${html}<p>после</p>`);
    // Each sample has this word in its harmful part, so one search covers scripts, handlers,
    // addresses and embedded files.
    expect(place.innerHTML).not.toContain('steal');
    // An element left open or cut badly could swallow the paragraph behind it, so both must still
    // be there.
    expect(place.querySelectorAll('p')).toHaveLength(2);
  });

  it.each(['with', 'without'])('lets no word of a style end it, on phones %s scopes', (phones) => {
    // Kept so that the property can be put back: the run without scopes deletes it from the window
    // that later tests share.
    const scopes = Object.getOwnPropertyDescriptor(window, 'CSSScopeRule')!;
    if (phones === 'without') Reflect.deleteProperty(window, 'CSSScopeRule');
    // Inside an SVG a style is parsed like ordinary markup, so `&lt;/style&gt;` turns into a real
    // `</style>` in its text. Written unchanged into an HTML style element, which knows no
    // entities, it would end the element there and bring the image to life.
    const html = '<svg><style>a{}&lt;/style&gt;&lt;img src="x" onerror="steal()"&gt;</style></svg>';
    expect(clean(html).querySelector('img')).toBeNull();
    Object.defineProperty(window, 'CSSScopeRule', scopes);
  });

  it.each([
    '<a href="https://cafe.example/rules" target="_self">Правила</a>',
    '<a href="/rules.pdf">Правила</a>',
    '<a href="/\\cafe.example">Правила</a>',
    '<map><area href="https://cafe.example/"></map>',
    '<svg><a href="https://cafe.example/"><text>Правила</text></a></svg>',
  ])('opens beside the app, not in its place: %s', (html) => {
    // Finds the link by its attribute, since the samples hold an `area` and an SVG link besides
    // plain ones.
    const link = clean(html).querySelector('[href]');
    // Relative addresses count as web pages too, and a browser reads the backslash in
    // `/\cafe.example` as a slash, which makes it another site.
    expect(link?.getAttribute('target')).toBe('_blank');
    expect(link?.getAttribute('rel')).toBe('noopener');
  });

  it.each<[string, (html: string) => ParentNode]>([
    ['an article', clean],
    ['a widget', cleanMarkup],
  ])('keeps a film of %s in its frame, where it may send forms and open windows', (_place, cleaned) => {
    const film =
      '<iframe src="https://www.youtube.com/embed/abc" width="375" allow="camera *; autoplay; payment">';
    const frame = cleaned(film).querySelector('iframe')!;
    const rights = frame.getAttribute('sandbox')!.split(' ');
    // Without the second right, a window opened from the frame would inherit its sandbox.
    expect(rights).toEqual(expect.arrayContaining(['allow-forms', 'allow-popups-to-escape-sandbox']));
    // Any of the top-navigation rights would let the frame put another page in place of the app.
    expect(rights.filter((right) => right.includes('top-navigation'))).toEqual([]);
    // Of the three permissions asked for only `autoplay` is left, while the width passes
    // untouched.
    expect([frame.getAttribute('allow'), frame.width]).toEqual(['autoplay', '375']);
  });

  it.each<[string, (html: string) => ParentNode]>([
    ['an article', clean],
    ['a widget', cleanMarkup],
  ])('lets no page of its own site out of its frame in %s, and no second app in', (_place, cleaned) => {
    // The second address is that of the running page itself with a route behind it, so it would
    // load the app inside the app.
    const frames = cleaned(
      `<iframe src="/menu.html"></iframe><iframe src="${location.href}#/shop"></iframe>`,
    );
    const rights = [...frames.querySelectorAll('iframe')].map((frame) => frame.getAttribute('sandbox'));
    // A list of one: the frame with the app is gone, and the other stays without the right to its
    // own origin, through which a page of the same site could reach the document around it.
    expect(rights).toEqual([expect.not.stringContaining('allow-same-origin')]);
  });

  it('takes a form away, which would do the same, and leaves what stands in it', () => {
    const html =
      '<form action="https://cafe.example/"><button class="order-delivery">Заказать</button></form>';
    // Only the form element goes. The button keeps its class, and with it whatever is bound to
    // that class.
    expect(clean(html).innerHTML).toBe('<button class="order-delivery">Заказать</button>');
  });
});
