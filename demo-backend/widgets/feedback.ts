/*
 * Builds an embedded survey of three pages that asks for a star rating and, below five stars, for
 * the reasons. Five stars submit at once and open the thanks page; one to four open the page of
 * reasons without submitting, and its button submits and then leads to the same thanks. The cross
 * there goes back to the stars. Pages are tied together only by their id strings, so a renamed
 * page needs every action that names it changed, too.
 */
import { paths } from '../paths.ts';
import { BLOCK_WIDTH, block, embedded, page } from './drawing.ts';
import {
  apart,
  areaLook,
  cover,
  fieldLook,
  heading,
  mainButton,
  note,
  paragraph,
  required,
  stars,
  title,
} from './elements.ts';
import { colors, faces } from './look.ts';

/**
 * Each pair is the value and the words shown; only the words go through apart, so the value stays
 * plain. Four boxes of 24 with three gaps of 24 make the group's height of 168, so a fifth row
 * would need 48 more.
 */
const faults = [
  ['wait', 'Долго ждать'],
  ['taste', 'Не тот вкус'],
  ['staff', 'Бариста не в духе'],
  ['place', 'Негде сесть'],
];

/**
 * In the text area, areaLook has to come after fieldLook: both set paddingsProps, and the later
 * one wins, with 12 above and below instead of 0.
 */
export const feedback = embedded([
  page(
    'stars',
    'Как вам у нас?',
    [
      20,
      heading('Как вам у нас?', { textAlign: 'center' }),
      4,
      note('Пять звёзд — и мы сияем весь день', { textAlign: 'center' }),
      12,
      stars(
        'Оценка кофейни',
        [1, 2, 3, 4, 5].map((star) =>
          star === 5
            ? { star, actionType: 'submitAndPage', pageId: 'thanks' }
            : { star, actionType: 'page', pageId: 'why' },
        ),
      ),
      20,
    ],
    { width: BLOCK_WIDTH, cross: false },
  ),
  page(
    'why',
    'Чего не хватило?',
    [
      24,
      heading('Чего не хватило?'),
      16,
      block(168, {
        id: '2',
        elementType: 'checkbox',
        elementSubtype: 'checkboxGroup',
        name: 'arrayText',
        label: 'Чего не хватило?',
        group: {
          items: faults.map(([value, label]) => ({ value, label: apart(label) })),
          flexDirection: 'column',
          spaceBetweenBtn: 24,
          checkboxSize: 24,
          color: colors.muted,
          backgroundColor: colors.surface,
          checkedColor: colors.accent,
          textColor: colors.text,
          fontSize: 16,
          ...faces.regular,
        },
      }),
      20,
      block(96, {
        ...fieldLook,
        ...areaLook,
        id: '3',
        label: 'Что случилось',
        placeholder: 'Расскажите, что случилось',
        ...required('Пара слов поможет нам исправиться'),
      }),
      24,
      mainButton('Отправить', { type: 'submitAndPage', pageId: 'thanks' }),
      8,
      block(48, {
        elementType: 'link',
        link: {
          value: paths.partner,
          label: 'Как мы отвечаем на отзывы',
          targetBlank: true,
          color: { link: colors.accent, active: colors.pressed, visited: colors.accent },
        },
        textAlign: 'center',
        backgroundColor: colors.clear,
        fontSize: 15,
        ...faces.medium,
      }),
      12,
    ],
    { width: BLOCK_WIDTH, cross: { type: 'page', next: 'stars' } },
  ),
  page(
    'thanks',
    'Спасибо',
    [
      cover('cake', 132),
      20,
      title('Спасибо, передадим бариста!', { textAlign: 'center' }),
      4,
      paragraph('Заходите за следующей чашкой', { textAlign: 'center', textColor: colors.muted }),
      20,
    ],
    { width: BLOCK_WIDTH, cross: false },
  ),
]);
