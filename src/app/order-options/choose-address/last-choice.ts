/**
 * Lets the last of several overlapping choices win, whichever answer comes first. Whoever made an earlier one
 * hears no sooner than the last is through, and then finds what counts.
 */
export class LastChoice {
  private count = 0;
  private latest?: Promise<boolean>;

  /** `apply` has to ask after everything it waited for whether it has been overtaken, and then leave all as it is. */
  make(apply: (isOvertaken: () => boolean) => Promise<boolean>): Promise<boolean> {
    const number = ++this.count;
    const isOvertaken = () => number !== this.count;
    this.latest = apply(isOvertaken).then(async (isApplied) => {
      if (!isOvertaken()) return isApplied;
      await this.latest;
      return false;
    });
    return this.latest;
  }
}
