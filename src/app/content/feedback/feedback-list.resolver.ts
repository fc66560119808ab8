import { ApiResponseEnvelope } from '../../core/api/records/api-response-envelope';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

export interface BrandRatingEntry {
  date?: string | null;
  /** So the backend writes it. */
  sale_poin_name?: string | null;
  rating: number;
  message?: string | null;
}

export interface BrandRatingListResponse extends ApiResponseEnvelope {
  rating_list: BrandRatingEntry[];
}

export class FeedbackListLoaderTarget extends LoaderHolder {
  list: BrandRatingEntry[] = [];
}

export const FeedbackListResolver = pageData(
  FeedbackListLoaderTarget,
  (api, { isReloading }) => api.getBrandRatingList<BrandRatingListResponse>(isReloading),
  (target, { rating_list }) => (target.list = rating_list),
);
