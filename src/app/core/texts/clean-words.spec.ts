/*
 * Feeds markup to cleanWords and compares the exact text that is left.
 */
import { cleanWords } from './clean-words';

// Browsers ignore a line break inside a link's scheme, so "java\nscript:" still counts as script:
// the link goes and its word stays.
it.each([
  ['Завтрак до 12:00', 'Завтрак до 12:00'],
  ['Хлеб & масло, вес < 1 кг', 'Хлеб &amp; масло, вес &lt; 1 кг'],
  [
    '<span style="color: red">Закрыто</span><br/>до <b class="ion-page">утра</b>',
    '<span>Закрыто</span><br>до <b>утра</b>',
  ],
  ['<ion-button href="/x">Меню</ion-button><style>b { top: 0 }</style>', 'Меню'],
  ['<a href="#/shop/cart" onclick="steal()">В корзину</a>', '<a href="#/shop/cart">В корзину</a>'],
  ['<a href="java\nscript:steal()">Да</a><a href="about:blank">Нет</a><a href="">?</a>', 'ДаНет?'],
  ['<title><img src="x" onerror="steal()"></title><i>&lt;img&gt;</i>', '<i>&lt;img&gt;</i>'],
])('leaves of %s only words, their emphasis and their links', (markup, words) => {
  expect(cleanWords(markup)).toBe(words);
});
