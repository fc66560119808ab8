import { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

export interface RecipeEntry {
  card_image?: string;
}

interface RecipesListResponse extends ApiResponseEnvelope {
  list: RecipeEntry[];
}

export class RecipesListLoaderTarget extends LoaderHolder {
  list: RecipeEntry[] = [];
}

export const RecipesListResolver = pageData(
  RecipesListLoaderTarget,
  (api) => api.recipesList<RecipesListResponse>(),
  (target, { list }) => (target.list = list),
);
