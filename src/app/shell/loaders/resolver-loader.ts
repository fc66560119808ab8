/*
 * Runs one load: the constructor makes the promise and starts the fetch, and the callback it calls
 * ends that fetch through resolve or reject on the loader it was handed. A reload builds another
 * loader around the same target, so a page keeps its object while the data is filled in again.
 */
import type { LoaderHolder } from './loader-holder';

/** One load of a page's data. It starts with its construction and can be repeated for the same target. */
export class ResolverLoader<Target extends LoaderHolder, Params = unknown, Data = unknown> {
  readonly promise: Promise<Target>;
  private settle!: (target: Target) => void;
  private fail!: (error: unknown) => void;

  constructor(
    private readonly target: Target,
    readonly params: Params,
    readonly isReloading: boolean,
    private readonly onLoad: (loader: ResolverLoader<Target, Params, Data>) => void,
    private readonly onFill: (target: Target, data: Data) => void,
  ) {
    this.promise = new Promise<Target>((resolve, reject) => {
      this.settle = resolve;
      this.fail = reject;
    });
    // Comes after the promise, so that a callback that resolves or rejects at once finds settle
    // and fail assigned.
    onLoad(this);
  }

  reload(): Promise<Target> {
    return new ResolverLoader(this.target, this.params, true, this.onLoad, this.onFill).promise;
  }

  resolve(data: Data): void {
    this.onFill(this.target, data);
    // Set after filling, because the holder takes a present loader as the sign that its data can
    // be handed out.
    this.target.setLoader(this);
    this.target.onLoadCallback?.(this.target);
    this.settle(this.target);
  }

  reject(error: unknown): void {
    this.fail(error);
  }
}
