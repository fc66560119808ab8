import { LoaderHolder } from '../../shell/loaders/loader-holder';

export class FeedbackListLoaderTarget extends LoaderHolder {
  list: unknown[] = [];
}
