import type { ProductFeature, ProductModel } from '../../core/api/records/product';

/** The variant that is sold where nobody chose one. */
export function getDefaultFeature({ features }: Pick<ProductModel, 'features'>): ProductFeature {
  const all = Object.values(features ?? {});
  return (
    all.find((feature) => feature.is_default) ??
    all.at(0) ?? { feature_id: '', is_default: false, price_diff: 0 }
  );
}
