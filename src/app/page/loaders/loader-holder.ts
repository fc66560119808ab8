/** What a page finds filled when it opens, and can have filled again. Its subclasses name the fields. */
export class LoaderHolder {
  private loader?: () => Promise<unknown>;

  onLoadCallback?(holder: this): void;

  setLoader(loader: () => Promise<unknown>): void {
    this.loader = loader;
    this.onLoadCallback?.(this);
  }

  async reload(): Promise<void> {
    await this.loader?.();
  }

  /** Called after every load, and at once when there has been one. */
  onLoad(callback: (holder: this) => void): void {
    this.onLoadCallback = callback;
    if (this.loader) callback(this);
  }
}
