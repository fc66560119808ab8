import { ReadyServiceBase } from '../../core/start/ready-service.base';
import { LoaderHolder } from './loader-holder';
import { ResolverLoader } from './resolver-loader';

/** Holds a navigation until the app has started and the page's data has arrived. */
export abstract class LoaderResolverBase<
  Target extends LoaderHolder,
  Params = unknown,
  Data = unknown,
> extends ReadyServiceBase {
  constructor(dependency: ReadyServiceBase) {
    super([dependency]);
  }

  protected async load(params: Params): Promise<Target> {
    await this.ready();
    return new ResolverLoader<Target, Params, Data>(
      this.createTarget(),
      params,
      false,
      (loader) => this.onLoad(loader),
      (target, data) => this.onFill(target, data),
    ).promise;
  }

  protected abstract createTarget(): Target;
  /** Fetches the data and ends with `resolve` or, once the error has been shown, with `reject`. */
  protected abstract onLoad(loader: ResolverLoader<Target, Params, Data>): void;
  protected abstract onFill(target: Target, data: Data): void;
}
