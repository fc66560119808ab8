/*
 * Loads the customer's ratings for a page: the answer of `getBrandRatingList` goes through
 * `readRatings`, and its `rating_list` ends up in the target's `list`.
 */
import { type ReadBy, list, number, record, text } from '../../core/api/read';
import { LoaderHolder } from '../../page/loaders/loader-holder';
import { pageData } from '../../page/loaders/page-data';

const readRating = record({
  date: text,
  /** So the backend writes it. */
  sale_poin_name: text,
  rating: number,
  message: text,
});
export type BrandRatingEntry = ReadBy<typeof readRating>;

/**
 * RatingService counts ratings alike with this reader too, so a change here also touches its
 * search for lost answers.
 */
export const readRatings = record({ rating_list: list(readRating) });

export class FeedbackListLoaderTarget extends LoaderHolder {
  list: BrandRatingEntry[] = [];
}

export const FeedbackListResolver = pageData(
  FeedbackListLoaderTarget,
  async (api, { isReloading }) => readRatings(await api.getBrandRatingList(isReloading)),
  (target, { rating_list }) => (target.list = rating_list),
);
