interface Reloadable {
  reload(): Promise<unknown>;
}

/** The record that a page finds filled when it opens, and can have filled again. */
export class LoaderHolder {
  onLoadCallback?: (holder: this) => void;
  private loader?: Reloadable;

  setLoader(loader: Reloadable): void {
    this.loader = loader;
  }

  async reload(): Promise<void> {
    await this.loader?.reload();
  }

  onLoad(callback: (holder: this) => void): void {
    this.onLoadCallback = callback;
    if (this.loader) callback(this);
  }
}
