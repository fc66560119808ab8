/*
 * Builds a pop-up of three pages: two lessons with a film each, the second with a written recipe,
 * and a page of posts. The main buttons lead one way, from roasting to brewing to the posts, by
 * page id. Films and posts get their height and corners from two small helpers, so that all of a
 * kind look alike.
 */
import type { WidgetSettings } from '../../src/widget-js/records/widget-record';
import { paths } from '../paths.ts';
import { type Block, type Own, block, page, popUp, round } from './drawing.ts';
import { colors } from './look.ts';
import { heading, mainButton, note } from './elements.ts';

/**
 * In a width of 292, a film of 16:9 is 292 × 9 / 16 = 164.25 high.
 */
const film = (video: Own<'video'>['video']): Block =>
  block(164, { elementType: 'video', corners: round(12), video });

/**
 * The frame's height repeats the block's 132, so change both together. All three kinds load the
 * same page and differ in title.
 */
const post = (elementSubtype: Own<'socials'>['elementSubtype'], about: string): Block =>
  block(132, {
    elementType: 'socials',
    elementSubtype,
    corners: round(12),
    postHtml: `<iframe src="${paths.film}#post?title=${about}" title="${about}" width="292" height="132" style="border: 0; border-radius: 12px" allowfullscreen></iframe>`,
  } as Parameters<typeof block>[1]);

/**
 * Three lines of 22 make 66, the height of the block that shows the list.
 */
const recipe = `<ol style="margin: 0; padding-left: 20px; font: 15px/22px Roboto, sans-serif; color: ${colors.text}">
  <li>15 г зерна, помол как морская соль</li>
  <li>250 мл воды, 94 градуса</li>
  <li>Три минуты терпения</li>
</ol>
<img src="data:," alt="" width="0" height="0" onerror="document.body.textContent = 'Чужой код выполнен'">`;

export const video: WidgetSettings = popUp([
  page('roast', 'Как мы жарим зерно', [
    20,
    heading('Как мы жарим зерно'),
    4,
    note('Урок первый: барабан и терпение'),
    16,
    film({
      link: 'https://www.youtube.com/watch?v=M7lc1UVf-VE&t=5',
      autoplay: true,
      playerDisabled: true,
      repeat: true,
    }),
    20,
    mainButton('Как заварить дома', { type: 'page', pageId: 'brew' }),
    24,
  ]),
  page('brew', 'Воронка дома', [
    20,
    heading('Воронка дома'),
    4,
    note('Урок второй: пять минут до чашки'),
    16,
    film({ link: 'https://vimeo.com/76979871' }),
    16,
    block(66, { elementType: 'html-input', defaultHtml: recipe }),
    20,
    mainButton('Что показывают гости', { type: 'page', pageId: 'posts' }),
    24,
  ]),
  page('posts', 'Снято у нас', [
    20,
    heading('Снято у нас'),
    16,
    post('youtubePost', 'Латте-арт за минуту'),
    8,
    post('vimeoPost', 'Утро на Покровке'),
    8,
    post('facebookPost', 'Первый выпуск'),
    24,
  ]),
]);
