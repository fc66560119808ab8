/*
 * Builds a quiz of three questions in a fixed order, followed by one of three results, with pages
 * for a prize and a goodbye at the end. The result is drawn at random and does not depend on the
 * answers. The first two buttons submit before going on; the third only draws, and the answers go
 * out when the result's main button is shown. The name typed at the third question returns in the
 * results through its id.
 */
import { paths } from '../paths.ts';
import type { Food } from '../pictures/food.ts';
import { type Column, type Page, at, block, column, page, popUp, round } from './drawing.ts';
import {
  apart,
  cover,
  field,
  heading,
  logo,
  mainButton,
  note,
  paragraph,
  promoCode,
  required,
  stars,
} from './elements.ts';
import { colors, drawPicture, faces } from './look.ts';

/** Ids of what others speak of. */
const TREAT = '1';
const CUPS = '2';
/**
 * The results write it as {{3}} in their heading and in the link of their button, so the field and
 * these places share the constant.
 */
const NAME = '3';

/**
 * The number makes both the page's id, which the buttons of the quiz spell out as a string, and
 * the progress: 1 gives 33, 2 gives 67, 3 gives 100. The divisor is the count of questions; a
 * fourth would come to 133. An answer begins with its own gap, as none is set after the heading.
 */
function question(number: number, words: string, answer: Column): Page {
  return page(`question-${number}`, words, [
    18,
    logo(),
    18,
    block(18, {
      elementType: 'progressbar',
      progressbar: {
        percent: Math.round((number / 3) * 100),
        backgroundColor: colors.fill,
        lineColor: colors.accent,
      },
      border: { size: 0, color: colors.fill },
      fontSize: 11,
      ...faces.medium,
      // The number stands in the middle, where the line has arrived with the second question.
      textColor: number > 1 ? colors.onAccent : colors.text,
      corners: round(9),
    }),
    20,
    heading(words),
    ...answer,
    24,
  ]);
}

/**
 * The first word is the option's value, the second chooses the picture, and the last is both the
 * label and the title passed to the picture.
 */
const treats: [id: string, food: Food, name: string][] = [
  ['croissant', 'croissant', 'Круассан'],
  ['donut', 'donut', 'Пончик'],
  ['cake', 'cake', 'Торт'],
  ['breakfast', 'breakfast', 'Завтрак'],
];

/**
 * Two tiles of 142 leave 8 between them in a width of 292, and two rows of 108 leave 8 in the
 * height of 224. The size given to drawPicture has to match imgBlockSize, and another row of tiles
 * needs a taller block.
 */
const treatChoice = block(224, {
  id: TREAT,
  elementType: 'imgMultiselect',
  name: 'arrayText',
  label: 'Что съедите к кофе?',
  corners: round(12),
  select: {
    options: treats.map(([id, food, name], i) => ({
      id: String(i + 1),
      value: id,
      label: name,
      url: drawPicture('tile', 142, 108, food, name),
    })),
    multiOptions: false,
    imgBlockSize: { width: 142, height: 108 },
    imgPosition: { vertical: 'center', horizontal: 'center' },
    imgSize: 'cover',
  },
  ...required('Выберите что-нибудь вкусное'),
});

/**
 * Value, label and the remark that answers it. The index joins the last two: the second button
 * names element '21', and so does the second remark.
 */
const cups = [
  ['one', 'Одну, зато большую', 'Значит, она должна быть идеальной.'],
  ['three', 'Две или три', 'Утро, обед и разговор по душам.'],
  ['many', 'Кто же их считает', 'Наш бариста уже машет вам рукой.'],
];

/**
 * Three buttons of 24 with two gaps of 20 take 112 of the 132, so the remarks begin 20 below the
 * last button. Blocks placed by at take no room in the column; the 21 at the end reserves the one
 * line of a paragraph that the remarks share. A remark of two lines would need 42.
 */
const cupChoice = column([
  block(132, {
    id: CUPS,
    elementType: 'radioBtn',
    name: 'customText',
    label: 'Сколько чашек в день?',
    radio: {
      availableBtns: cups.map(([value, label], i) => ({ value, label: apart(label), elementId: `2${i}` })),
      flexDirection: 'column',
      spaceBetweenBtn: 20,
      size: 24,
      color: colors.muted,
      backgroundColor: colors.surface,
      checkedColor: colors.accent,
    },
    fontSize: 16,
    ...faces.regular,
    textColor: colors.text,
    ...required('Выберите один ответ'),
  }),
  // All in the same place: the answer decides which of them shows.
  ...cups.map(([, , remark], i) =>
    at(0, 0, 292, paragraph(remark, { id: `2${i}`, visibility: 'hidden', textColor: colors.muted })),
  ),
  21,
]);

/**
 * The food is also the page's id, the entry in the draw and the cup in the link, so no two results
 * may share one.
 */
const results: [food: Food, name: string, about: string][] = [
  ['latte', 'латте', 'С вами тепло и хочется не спешить.'],
  ['cappuccino', 'капучино', 'Силы и нежности в вас поровну.'],
  ['filter', 'фильтр', 'Честно, ясно и без лишней пены.'],
];

/**
 * The capital words in the paragraph are the labels of its variables, and both must change
 * together. The product's label holds two words, because it brings a name and a price. The "\n" in
 * the heading makes it count as two lines, 56 high.
 */
const result = ([food, name, about]: (typeof results)[number]) =>
  page(food, `Вы — ${name}`, [
    cover(food, 168),
    20,
    heading(`{{${NAME}}},\nвы — ${name}`),
    8,
    paragraph(`${about}\nТаких у нас ДОЛЯ % гостей.\nСОВЕТ: ЛАКОМСТВО за ЦЕНА ₽.`, {
      variables: [
        { type: 'integer', label: 'ДОЛЯ', variables: [{ value: [11, 34] }] },
        {
          type: 'other',
          label: 'СОВЕТ',
          variables: [{ value: 'К вам просится' }, { value: 'Ваша пара' }, { value: 'Попробуйте' }],
        },
        {
          type: 'product',
          label: 'ЛАКОМСТВО ЦЕНА',
          variables: [
            { value: { productName: 'круассан', price: 210 } },
            { value: { productName: 'пончик', price: 150 } },
            { value: { productName: 'торт', priceFrom: 340, priceTo: 360 } },
          ],
        },
      ],
    }),
    16,
    promoCode('ПРИВЕТ', '200 ₽ скидки на заказ в приложении'),
    16,
    mainButton(
      'Кружка с моим именем',
      { type: 'link', link: `${paths.partner}?name={{${NAME}}}&cup=${food}` },
      // Marketing learns of the answers here, and once.
      { buttonActionShow: { type: 'submit' } },
    ),
    16,
    note('Похоже на вас?', { textAlign: 'center' }),
    // Whoever has won something sees it now. For all others the stars just light up.
    stars(
      'Похоже на вас?',
      [1, 2, 3, 4, 5].map((star) => ({ star, actionType: 'gamificationPage' })),
    ),
    16,
  ]);

/**
 * The draw takes its page ids from the same list that makes the result pages, so a new entry in
 * results joins both without further change.
 */
export const quiz = popUp([
  question(1, 'Что съедите к кофе?', [
    16,
    treatChoice,
    28,
    mainButton('Дальше', { type: 'submitAndPage', pageId: 'question-2' }),
  ]),
  question(2, 'Сколько чашек в день?', [
    20,
    cupChoice,
    24,
    mainButton('Дальше', { type: 'submitAndPage', pageId: 'question-3' }),
  ]),
  question(3, 'Что написать на стакане?', [
    16,
    field('Ваше имя', {
      id: NAME,
      elementType: 'textInput',
      name: 'firstName',
      type: 'text',
      ...required('Бариста должен вас как-то позвать'),
    }),
    28,
    mainButton('Какой я кофе?', { type: 'randomPage', pages: results.map(([food]) => food) }),
  ]),
  ...results.map(result),
  page('prize', 'Ваш приз', [
    cover('donut', 168),
    20,
    heading('Вы выиграли пончик'),
    8,
    paragraph('Введите это слово в корзине,\nи пончик сам появится в заказе.'),
    16,
    promoCode('ПОНЧИК', 'Пончик в подарок к любому заказу'),
    16,
    mainButton('Спасибо!', { type: 'page', pageId: 'bye', closeAfter: 4 }),
    24,
  ]),
  page('bye', 'До встречи', [
    cover('cappuccino', 168),
    20,
    heading('До встречи за стойкой', { textAlign: 'center' }),
    8,
    note('Окно закроется само', { textAlign: 'center' }),
    24,
  ]),
]);
