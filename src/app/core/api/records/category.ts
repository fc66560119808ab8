import { type ReadBy, type Reader, flag, list, optional, record, text } from '../read';
import { type ProductRow, readProductRows } from './product';

const readCategory = record({
  id: text,
  name: text,
  raw_image_url: text,
  /** A link out of the app that stands among the categories. */
  is_external_url: flag,
  external_url: text,
});
export type Category = ReadBy<typeof readCategory>;

/** One that leads nowhere would be a dead button. */
const readTiles: Reader<Category[]> = (sent) =>
  list(readCategory)(sent).filter(
    ({ id, is_external_url, external_url }) => id || (is_external_url && external_url),
  );

/** One category with what stands in it. A search answers the same without `category`, the first page without products. */
export const readMenuPage = record({
  /** With all that the backend says of it: a brand's title of the page may name any of that. */
  category: optional((sent): Category => ({ ...(sent as object), ...readCategory(sent) })),
  category_list: readTiles,
  product_list: readProductRows,
});

const readCategories = list(record({ products: readProductRows }));
/** All that a showcase sells. The categories stand beside what every answer has. */
export const readShowcase: Reader<ProductRow[]> = (sent) =>
  readCategories(sent).flatMap(({ products }) => products);
