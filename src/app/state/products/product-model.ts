import type { KitGroup, ProductData, ProductModel, ProductSize } from '../../core/api/records/product';
import { toPlainText } from '../../core/texts/plain-text.pipe';

const toNumber = (value: number | string | null | undefined) =>
  value === null || value === undefined ? undefined : Number(value);

/** A till's null means that there is nothing, but only what is missing gets its default value. */
function withoutNulls<Data extends object>(data: Data): Data {
  return Object.fromEntries(Object.entries(data).filter(([, value]) => value !== null)) as Data;
}

/** Only tiles show the markup of a name: they have it from the row. */
function readFields<Data extends Pick<ProductData, 'modifiers' | 'name'>>(data: Data): Data {
  const { modifiers, name, ...fields } = withoutNulls(data);
  return {
    ...fields,
    ...(name !== undefined && { name: toPlainText(name) }),
    ...(modifiers && { modifiers: withoutNulls(modifiers) }),
  } as Data;
}

/** Tills send a list with gaps as a table, and an empty one as nothing. */
const readKitGroup = (group: KitGroup): KitGroup => ({
  ...group,
  items: Object.values(group.items ?? {}).map(readFields),
});

/** For products as the backend sends them, not for models: those no longer have `active` and `hidden`. */
export function apiToModel(product: ProductData): ProductModel {
  const { active, hidden, full_image_url: _, cashbox_group_id, children, kit, ...fields } = product;
  return {
    ...readFields(fields),
    ...(kit?.groups?.length && { kit: { ...kit, groups: kit.groups.map(readKitGroup) } }),
    is_active: active,
    is_hidden: hidden,
    price: toNumber(product.price),
    old_price: toNumber(product.old_price),
    price_factor: toNumber(product.price_factor),
    quantity_increment: toNumber(product.quantity_increment),
    quantity_min: toNumber(product.quantity_min),
    amount: toNumber(product.amount),
    allowed_physical_sale_points: product.allowed_physical_sale_points ?? [],
    ...(cashbox_group_id && { cashbox_group_id }),
    ...('children' in product && { children: getFormattedChildren(children) }),
  };
}

export function getFormattedChildren(children: ProductData['children']): ProductSize[] {
  return Object.values(children ?? {}).map(apiToModel);
}

/** Some products have their pictures in the one field, some in the other. */
export function getPictures({
  images_url,
  image_url,
}: Pick<ProductModel, 'images_url' | 'image_url'>): string[] {
  return [images_url?.length ? images_url : (image_url ?? [])].flat().filter(Boolean);
}
