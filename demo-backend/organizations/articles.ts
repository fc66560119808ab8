import type { ContentItem } from '../../src/app/content/content-show/content-item';
import type { Food } from '../pictures/food.ts';
import { type Brand, brandPicture } from './brand.ts';
import type { DemoOrganization } from './organization.ts';
import { salePoint } from './sale-point.ts';

/** A content page: news, an offer, a story. */
export interface Article {
  id: string;
  category: string;
  title: string;
  text: string;
  /** One picture for each of them. */
  foods?: Food[];
  /** Squares, as menus of picture tiles need them. */
  isSquare?: boolean;
  isTitleHidden?: boolean;
  /** The markup of an outside player, which takes the place of the pictures. */
  video?: string;
  /** A `script` is carried out before the action: see `gifts`. */
  button?: { text: string; action: string; param?: string; script?: string };
  /** Id of the café that the article is about. */
  venue?: string;
  css?: string;
}

/** Every category that there is; one of them is still empty. */
export const categoryTitles: Record<string, string> = {
  news: 'Акции и новости',
  about: 'О нас',
  vacancies: 'Вакансии',
};

/** What the scripts behind buttons give, once to each customer, in bonuses. */
export const gifts: Record<string, number> = { 'welcome-gift': 150 };

/** The article as the backend sends it. */
export function contentItem(article: Article, { brand, venues }: DemoOrganization, now: number): ContentItem {
  const { id, title, text, foods = [], isSquare, button, css = '' } = article;
  const venue = venues.find((entry) => entry.id === article.venue);
  const size: [number, number] = isSquare ? [800, 800] : [1242, 700];
  return {
    id,
    title,
    text,
    images: foods.map((food) =>
      isSquare
        ? brandPicture(brand, 'banner', size, { title }, food)
        : brandPicture(brand, 'dish', size, {}, food),
    ),
    image_ratio: size[0] / size[1],
    show_title: !article.isTitleHidden,
    button_text: button?.text ?? '',
    button_action: button?.action ?? '',
    button_action_param: button?.param ?? '',
    button_script_action_id: button?.script ?? '',
    button_element_code: `content_${id}`,
    custom_css: css,
    video_url: article.video,
    physical_sale_point: venue ? salePoint(venue, brand, now) : undefined,
  };
}

/** Pages that every company has: what the menus and the loyalty programme point to. */
export const usualArticles = (brand: Brand): Article[] => [
  {
    id: 'program',
    category: 'about',
    title: 'Как копить бонусы',
    foods: ['gift'],
    text: '<p>Покажите код кассиру до оплаты — и часть суммы вернётся бонусами.</p><ul><li>1 бонус — это 1 ₽</li><li>бонусами можно оплатить до половины чека</li><li>бонусы живут полгода</li></ul>',
    button: { text: 'Показать код', action: 'ident_code' },
  },
  {
    id: 'stamps',
    category: 'news',
    title: 'Каждый шестой — в подарок',
    foods: [brand.foods[0], 'gift'],
    text: '<p>За каждую покупку вы получаете печать. Соберите пять, и шестая порция — от нас.</p>',
    button: { text: 'Выбрать кафе', action: 'sale_point_list' },
  },
  {
    id: 'story',
    category: 'news',
    title: 'Кто мы такие',
    foods: [brand.foods[1] ?? brand.foods[0]],
    text: `<p><b>${brand.name}.</b> ${brand.slogan}.</p><p>Готовим каждый день с шести утра, продукты берём у фермеров, которых знаем по именам. Напишите нам: <a href="mailto:hello@demo.example">hello@demo.example</a>.</p>`,
  },
];
