/*
 * Runs markup through cleanMarkup and looks at the resulting fragment: where links lead, whether
 * they open a new window, and what is taken out altogether.
 */
import { cleanMarkup } from './clean-markup';

/**
 * Relative addresses are resolved against this one, and a link counts as the app's own page by
 * comparison with it.
 */
const own = document.baseURI;

it.each([
  ['<a href="https://site.example/">', 'https://site.example/', '_blank'],
  ['<svg><a xlink:href="/other"></a></svg>', `${new URL('/other', own).href}`, '_blank'],
  ['<map><area href="https://site.example/"></map>', 'https://site.example/', '_blank'],
  ['<math><mtext href="https://site.example/"></mtext></math>', 'https://site.example/', '_blank'],
  ['<a href="tel:+79001112233">', 'tel:+79001112233', null],
  ['<a href="#/shop" target="_blank">', '#/shop', null],
  [`<a href="${own}?from=widget#/shop">`, '#/shop', null],
  [`<a href="${own}">`, '#/', null],
])('lets the link in %s lead to %s, beside the app or inside it', (html, href, target) => {
  // In formulas any element can be a link, so mtext is looked for too.
  const link = cleanMarkup(html).querySelector('a, area, mtext')!;
  expect([link.getAttribute('href'), link.getAttribute('target')]).toEqual([href, target]);
});

it('leaves no link that leads nowhere or runs something, no form, and no second app', () => {
  const clean =
    cleanMarkup(`<a href="">1</a><a href="#">2</a><a href="?">3</a><a href="java\nscript:alert()">4</a>
    <form action="/away">5</form><iframe src="#/shop"></iframe><i popovertarget="1" onclick="alert()">6</i>`);
  expect(clean.querySelector('[href], form, iframe, [popovertarget], [onclick]')).toBeNull();
  // Only tags and attributes go: the texts inside them stay, even that of the form.
  expect(clean.textContent.replace(/\s/g, '')).toBe('123456');
});
