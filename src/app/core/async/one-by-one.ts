/** A queue: what is asked for meanwhile begins when all before it has ended, well or badly. */
export class OneByOne {
  private last: Promise<unknown> = Promise.resolve();

  run<Result>(task: () => Promise<Result>): Promise<Result> {
    const result = this.last.then(task);
    this.last = result.catch(() => undefined);
    return result;
  }
}
