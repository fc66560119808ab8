import type { Food } from '../pictures/food.ts';
import { type Brand, brandPicture } from './brand.ts';

/** A content page: news, an offer, a story. */
export interface Article {
  id: string;
  category: string;
  title: string;
  text: string;
  food?: Food;
  button?: { text: string; action: string; param?: string };
  css?: string;
}

export const categoryTitles: Record<string, string> = { news: 'Акции и новости', about: 'О нас' };

/** The article as the backend sends it. */
export function contentItem(article: Article, brand: Brand): Record<string, unknown> {
  const { id, title, text, food, button, css = '' } = article;
  return {
    id,
    title,
    text,
    images: food ? [brandPicture(brand, 'banner', [1242, 700], { title }, food)] : [],
    image_ratio: 1242 / 700,
    show_title: true,
    button_text: button?.text ?? '',
    button_action: button?.action ?? '',
    button_action_param: button?.param ?? '',
    button_script_action_id: '',
    button_element_code: `content_${id}`,
    custom_css: css,
    video_url: null,
    physical_sale_point: null,
  };
}

/** Pages that every company has: what the menus and the loyalty programme point to. */
export const usualArticles = (brand: Brand): Article[] => [
  {
    id: 'program',
    category: 'about',
    title: 'Как копить бонусы',
    food: 'gift',
    text: '<p>Покажите код кассиру до оплаты — и часть суммы вернётся бонусами.</p><ul><li>1 бонус — это 1 ₽</li><li>бонусами можно оплатить до половины чека</li><li>бонусы живут полгода</li></ul>',
    button: { text: 'Показать код', action: 'ident_code' },
  },
  {
    id: 'stamps',
    category: 'news',
    title: 'Каждый шестой — в подарок',
    food: brand.foods[0],
    text: '<p>За каждую покупку вы получаете печать. Соберите пять, и шестая порция — от нас.</p>',
    button: { text: 'Выбрать кафе', action: 'sale_point_list' },
  },
  {
    id: 'story',
    category: 'news',
    title: 'Кто мы такие',
    food: brand.foods[1] ?? brand.foods[0],
    text: `<p><b>${brand.name}.</b> ${brand.slogan}.</p><p>Готовим каждый день с шести утра, продукты берём у фермеров, которых знаем по именам. Напишите нам: <a href="mailto:hello@demo.example">hello@demo.example</a>.</p>`,
  },
];
