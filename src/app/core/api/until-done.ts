const SHORTEST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;

/** Tries again what has failed and the app misses as long as it runs: soon, then ever more rarely. */
export async function untilDone<Result>(attempt: () => Result): Promise<Awaited<Result>> {
  for (let pause = SHORTEST_PAUSE_MS; ; pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
    await new Promise((resolve) => setTimeout(resolve, pause));
    try {
      return await attempt();
    } catch (failure) {
      console.warn('[untilDone]', failure);
    }
  }
}
