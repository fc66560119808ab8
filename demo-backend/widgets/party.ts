/*
 * Builds a pop-up of three pages that takes an order for a party, shows the answers again for
 * checking, and leaves room for a last remark. Ids tie the first two pages together: a field on
 * the second names its source in sourceElementId, and the paragraph there takes answers in as
 * {{id}}. The form only leads on; the second page submits and opens the third, whose own button
 * submits once more.
 */
import { coffee } from '../organizations/coffee.ts';
import { beside, block, column, page, popUp } from './drawing.ts';
import {
  BETWEEN_FIELDS,
  areaLook,
  cover,
  field,
  fieldLook,
  heading,
  mainButton,
  onGround,
  paragraph,
  plainButton,
  required,
} from './elements.ts';
import { colors, faces } from './look.ts';

/** What the second page repeats. */
const [EMAIL, GUESTS, TIME, PHONE, SECOND_PHONE, CAFE, TREATS] = ['1', '2', '3', '4', '5', '6', '7'];

/**
 * The position here becomes the option's id, so a new treat belongs at the end if the others are
 * to keep theirs.
 */
const treats = ['Торт', 'Круассаны', 'Пончики', 'Сырники', 'Лимонад', 'Какао'];

/**
 * Ids count from 1 in the order of the list, and the name serves as both value and label: 'Торт'
 * and 'Круассаны' become '1' and '2'. The choice of café relies on this, because its defaultOption
 * '1' means the first venue.
 */
const options = (names: string[]) =>
  names.map((name, i) => ({ id: String(i + 1), value: name, label: name }));

/**
 * Shared by the form and the page that checks it, so that both fields are of the same kind. The id
 * is added at each use, since the two differ: '1' and '11'. The const assertion keeps elementType
 * a literal instead of a plain string.
 */
const email = {
  elementType: 'emailInput',
  name: 'email',
  type: 'email',
} as const;
/**
 * Used on both pages like the e-mail, but only the form makes it required.
 */
const time = { elementType: 'timepicker', name: 'customTime' } as const;
/**
 * The default value shows the shape of the number: +7 and ten open places, 3 + 3 + 2 + 2.
 */
const phone = {
  elementType: 'phoneInput',
  name: 'phone',
  type: 'phone',
  defaultValue: '+7 (___) ___ - __ - __',
} as const;

/**
 * At most four venues are offered, each by the part of its street before the first comma; a street
 * without a comma stays whole. The hidden input has no height, so it leaves the layout alone. In
 * the paragraph on the second page, the "\n" at the end counts as a line of its own: 4 × 21 = 84,
 * which leaves room for the treats to wrap once.
 */
export const party = popUp([
  page('form', 'Праздник в кофейне', [
    18,
    heading('Праздник в кофейне', { ...faces.lobster, fontSize: 26 }),
    20,
    field('Почта — пришлём смету', { ...email, id: EMAIL, ...required('Куда прислать смету?') }),
    BETWEEN_FIELDS,
    beside(
      field('Гостей, до тридцати', {
        id: GUESTS,
        elementType: 'numInput',
        name: 'customNumber',
        type: 'text',
        defaultValue: 8,
        numberProps: { min: 2, max: 30 },
      }),
      field('Начало', { ...time, id: TIME, ...required('Во сколько?') }),
    ),
    BETWEEN_FIELDS,
    field('Ваш телефон', { ...phone, id: PHONE, ...required('Позвоним и всё обсудим') }),
    BETWEEN_FIELDS,
    field('Телефон гостя из другой страны', {
      id: SECOND_PHONE,
      elementType: 'phoneInput',
      elementSubtype: 'international',
      name: 'customText',
      type: 'tel',
      mask: { value: 'KZ', code: '+7', label: 'Казахстан' },
    }),
    BETWEEN_FIELDS,
    beside(
      field('Кофейня', {
        id: CAFE,
        elementType: 'multiselect',
        name: 'arrayText',
        select: {
          options: options(coffee.venues.slice(0, 4).map(({ street }) => street.split(',')[0])),
          multiOptions: false,
          defaultOption: '1',
        },
      }),
      field('Угощение', {
        id: TREATS,
        elementType: 'multiselect',
        name: 'arrayText',
        select: { options: options(treats), multiOptions: true },
        ...required('Чем угостить?'),
      }),
    ),
    BETWEEN_FIELDS,
    block(48, {
      elementType: 'fileInput',
      name: 'fileData',
      label: 'Фото для торта',
      border: { size: 1, color: colors.fill },
      invalidBorder: fieldLook.invalidBorder,
      corners: fieldLook.corners,
      file: {
        formats: ['.jpg', '.jpeg', '.png', '.pdf'],
        fileCnt: 'multiple',
        button: {
          text: 'Выбрать',
          fontSize: 15,
          ...faces.medium,
          backgroundColor: colors.pressedFill,
          textColor: colors.text,
        },
        hint: {
          text: 'Фото для торта',
          fontSize: 15,
          ...faces.regular,
          backgroundColor: colors.fill,
          textColor: colors.muted,
        },
      },
    }),
    block(0, { elementType: 'hidden-input', name: 'customText', hiddenInput: 'party-spring' }),
    // The names of the file formats take two lines.
    BETWEEN_FIELDS + 12,
    mainButton(
      'Дальше',
      // A draw from one page: what is missing is said before going on, and nothing is sent yet.
      { type: 'randomPage', pages: ['check'] },
    ),
    20,
  ]),
  page('check', 'Всё верно?', [
    18,
    heading('Всё верно?', { ...faces.lobster, fontSize: 26 }),
    12,
    // All treats together take two lines.
    paragraph(`Гостей: {{${GUESTS}}}\nГде: {{${CAFE}}}\nУгощение: {{${TREATS}}}\n`),
    16,
    column([
      field('Смета придёт сюда', {
        ...email,
        id: '11',
        sourceElementId: EMAIL,
        ...required('Куда прислать смету?'),
      }),
      BETWEEN_FIELDS,
      field('Начало', { ...time, id: '13', sourceElementId: TIME }),
      BETWEEN_FIELDS,
      field('Гость из другой страны', {
        id: '15',
        elementType: 'phoneInput',
        elementSubtype: 'international',
        name: 'customText',
        type: 'tel',
        mask: { value: 'KZ', code: '+7', label: 'Казахстан' },
        sourceElementId: SECOND_PHONE,
      }),
    ]),
    BETWEEN_FIELDS + 4,
    mainButton('Отправить заявку', { type: 'submitAndPage', pageId: 'sent' }),
    8,
    plainButton('Исправить', { type: 'page', pageId: 'form' }),
    20,
  ]),
  page('sent', 'Заявка у нас', [
    cover('cake', 168),
    20,
    heading('Заявка у нас', { ...faces.lobster, fontSize: 26 }),
    8,
    paragraph('Ответим сегодня до 21:00.'),
    16,
    field(
      'Что ещё учесть?',
      { ...areaLook, placeholder: 'Аллергии, музыка, свечи', ...required('Хотя бы пару слов') },
      96,
    ),
    BETWEEN_FIELDS,
    onGround(mainButton('Дописать и закрыть', { type: 'submit' })),
    24,
  ]),
]);
