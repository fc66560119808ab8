/*
 * Fetches the recipes before their page is shown, keeps the picture's address of each, and stores
 * them in the target that the page receives as its data.
 */
import { type ReadBy, list, optionalText, record } from '../../core/api/read';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

const readRecipe = record({ card_image: optionalText });
export type RecipeEntry = ReadBy<typeof readRecipe>;

export class RecipesListLoaderTarget extends LoaderHolder {
  list: RecipeEntry[] = [];
}

export const RecipesListResolver = pageData(
  RecipesListLoaderTarget,
  async (api) => record({ list: list(readRecipe) })(await api.recipesList()),
  (target, { list }) => (target.list = list),
);
