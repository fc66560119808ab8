/*
 * Lays out a pop-up for joining a club: a form page and two closing pages, one for a new member
 * and one for a number that is already known. The form's button names the page to show in each
 * case, so its page ids have to match those given to the closing pages. Plain numbers between the
 * parts are vertical gaps that add to the height of the card.
 */
import { type Page, at, beside, block, column, page, popUp } from './drawing.ts';
import {
  BETWEEN_FIELDS,
  cover,
  field,
  heading,
  mainButton,
  mainLook,
  note,
  onGround,
  paragraph,
  required,
  tick,
} from './elements.ts';

/**
 * Only the id "new" gets the gift picture; any other id gets the cappuccino.
 */
const welcome = (id: string, title: string, words: string): Page =>
  page(id, title, [
    cover(id === 'new' ? 'gift' : 'cappuccino', 168),
    20,
    heading(title),
    8,
    paragraph(words),
    20,
    mainButton('Отлично', { type: 'cancel' }),
    24,
  ]);

/**
 * The first tick points to the other two by id, so these three carry ids of their own; popUp
 * numbers elements without one from 100 up, which keeps them apart. The indented ticks are placed
 * with a part that adds no height to its column. The 68 after them therefore has to make room for
 * them, and the 20 is the gap before the button; without the 68 the button would be drawn over the
 * ticks.
 */
export const club = popUp([
  page('form', 'Клуб «Тёплой кружки»', [
    20,
    heading('Клуб «Тёплой кружки»'),
    4,
    note('100 бонусов сразу и 5 % с каждого чека'),
    16,
    beside(
      field('Имя', {
        elementType: 'textInput',
        name: 'firstName',
        type: 'text',
        ...required('Как вас зовут?'),
      }),
      field('Фамилия', { elementType: 'textInput', name: 'lastName', type: 'text' }),
    ),
    BETWEEN_FIELDS,
    field('Телефон', {
      elementType: 'phoneInput',
      elementSubtype: 'homeland',
      name: 'phone',
      type: 'tel',
      mask: { value: 'RU', code: '+7', label: 'Россия' },
      ...required('По номеру мы узнаем вас на кассе'),
    }),
    BETWEEN_FIELDS,
    field('День рождения — подарим десерт', {
      elementType: 'datepicker',
      name: 'birthDate',
      icon: { class: 'tavik-calendar', position: 'right' },
    }),
    BETWEEN_FIELDS,
    tick('Согласен на всё сразу', {
      id: '1',
      name: 'customCheckbox',
      subordinateElementsIds: ['2', '3'],
    }),
    20,
    at(
      12,
      0,
      280,
      column([
        tick('Обработка персональных данных', {
          id: '2',
          name: 'allowPersonal',
          ...required('Без этого карту не завести'),
        }),
        20,
        tick('Новости и подарки по СМС', { id: '3', name: 'allowSMS' }),
      ]),
    ),
    68 + 20,
    onGround(
      block(52, {
        elementType: 'zkButton',
        title: 'Получить карту',
        label: 'Получить карту',
        ...mainLook,
        buyerGroup: { id: 'club' },
        registrationChannel: { id: 'app-widget' },
        zkButtonActionRegistered: { type: 'page', pageId: 'new' },
        zkButtonActionExists: { type: 'page', pageId: 'known' },
      }),
    ),
    24,
  ]),
  welcome('new', 'Добро пожаловать!', 'Карта готова, на ней уже 100 бонусов.\nВойдите по номеру телефона.'),
  welcome('known', 'Мы уже знакомы', 'Этот номер уже есть в клубе.\nВойдите по нему: бонусы на месте.'),
]);
