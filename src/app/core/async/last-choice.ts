/** Lets the last of several overlapping runs win, whichever answer comes first. */
export class LastChoice {
  private count = 0;
  /** For who goes on only when nothing is being chosen any more. */
  latest = Promise.resolve(true);

  /** For whoever waits: tells from now on whether a later run has begun, which leaves nothing to this one. */
  begin(): () => boolean {
    const number = ++this.count;
    return () => number !== this.count;
  }

  /**
   * Whoever made an earlier choice hears no sooner than the last is through, and then finds what counts. `apply` has to
   * ask after everything it waited for whether it has been overtaken, and then leave all as it is.
   */
  make(apply: (isOvertaken: () => boolean) => Promise<boolean>): Promise<boolean> {
    const isOvertaken = this.begin();
    const choice = apply(isOvertaken).then(async (isApplied) => {
      if (!isOvertaken()) return isApplied;
      if (this.latest !== choice) await this.latest;
      return false;
    });
    this.latest = choice;
    return choice;
  }
}
