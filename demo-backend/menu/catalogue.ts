import type { ProductData } from './product-data.ts';
import { dishPicture } from '../organizations/brand.ts';
import type { Dish, MenuCategory } from './dish.ts';
import { type Menu, presentsOf, withSections } from './menus.ts';
import { type Kitchen, toProduct } from './product.ts';

/** Where and when somebody wants to eat. */
export interface Occasion {
  /** Place of the café in the chain's list; null while none has been chosen. */
  venue: number | null;
  /** Hour of the day on the café's clock. */
  hour: number;
}

type Products = Record<string, ProductData>;

const isServed = ({ until }: MenuCategory, { hour }: Occasion) => until === undefined || hour < until;

const isListed = ({ listedAt }: Dish, { venue }: Occasion) =>
  listedAt === undefined || venue === null || listedAt === venue;

/** Why a dish that is on the menu can't be had on this occasion. */
function refusal(category: MenuCategory, dish: Dish, occasion: Occasion): string | null {
  const { venue } = occasion;
  if (!isServed(category, occasion)) return `Недоступен для заказа: готовим до ${category.until}:00`;
  if (dish.notToday) return 'Недоступен для заказа сегодня';
  const isElsewhere = venue !== null && dish.soldAt !== undefined && dish.soldAt !== venue;
  return isElsewhere || !isListed(dish, occasion) ? 'Недоступен для заказа в этом кафе' : null;
}

/** One showcase as a café offers it at one time of the day. */
export class Catalogue {
  private readonly menu: Menu;
  /** With what stands on none of its pages. */
  private readonly showcase: MenuCategory[];
  private readonly kitchen: Kitchen;
  private readonly occasion: Occasion;

  constructor(menu: Menu, kitchen: Kitchen, occasion: Occasion) {
    this.menu = menu;
    this.showcase = [...withSections(menu), presentsOf(menu)];
    this.kitchen = kitchen;
    this.occasion = occasion;
  }

  /** Categories of the first page, or of another one. */
  categories(menu: Menu = this.menu) {
    return menu
      .filter((category) => isServed(category, this.occasion))
      .map((entry) => this.toCategory(entry));
  }

  /** Products of one category; a kitchen that has closed has none. */
  products(category: MenuCategory): Products {
    const dishes = isServed(category, this.occasion) ? category.dishes : [];
    return Object.fromEntries(
      dishes
        .filter((dish) => isListed(dish, this.occasion))
        .map((dish) => [dish.id, toProduct(dish, this.kitchen)]),
    );
  }

  page(id: string) {
    const category = withSections(this.menu).find((entry) => entry.id === id);
    return (
      category && {
        category: this.toCategory(category),
        category_list: this.categories(category.sections ?? []),
        product_list: this.products(category),
      }
    );
  }

  search(text: string) {
    const wanted = text.trim().toLowerCase();
    const matches = ({ name }: { name: string }) => name.toLowerCase().includes(wanted);
    const categories = withSections(this.menu);
    return {
      category_list: this.categories(categories.filter(matches)),
      product_list: Object.assign(
        {},
        ...categories.map((category) =>
          this.products({ ...category, dishes: category.dishes.filter(matches) }),
        ),
      ) as Products,
    };
  }

  /** The whole showcase by category. */
  everything() {
    return Object.fromEntries(
      this.showcase
        .filter(({ dishes }) => dishes.length > 0)
        .map((category) => [
          category.id,
          { ...this.toCategory(category), products: this.products(category) },
        ]),
    );
  }

  /** A dish or size by its id, also when it can't be ordered now: its record then says why. */
  find(id: string): ProductData | undefined {
    for (const category of this.showcase)
      for (const dish of category.dishes) {
        const size = dish.sizes?.find((entry) => entry.id === id);
        if (!size && dish.id !== id) continue;
        const product = toProduct(dish, this.kitchen, size);
        const reason = refusal(category, dish, this.occasion);
        return reason ? { ...product, active: false, has_error: true, error_message: reason } : product;
      }
    return undefined;
  }

  private toCategory({ id, name, food, link }: MenuCategory) {
    const picture = food ? dishPicture(this.kitchen.brand, [food]) : '';
    return {
      id,
      name,
      description: '',
      raw_image_url: picture,
      image_url: picture,
      is_external_url: link !== undefined,
      external_url: link ?? '',
      external_id: `till-${id}`,
      active: true,
      hidden: false,
      error_message: '',
    };
  }
}
