/*
 * Starts with an empty list of unknown entries, on top of LoaderHolder.
 */
import { LoaderHolder } from '../../page/loaders/loader-holder';

export class FeedbackListLoaderTarget extends LoaderHolder {
  list: unknown[] = [];
}
