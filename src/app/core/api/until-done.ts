import { whenSeen } from '../start/when-seen';

const SHORTEST_PAUSE_MS = 2000;
const LONGEST_PAUSE_MS = 60_000;

/**
 * For what the app fetches by itself: tries at once, and then again and again until it succeeds. It tries sooner when the
 * network returns, and rests while nobody looks.
 */
export async function untilDone<Result>(attempt: () => Result): Promise<Awaited<Result>> {
  for (let pause = SHORTEST_PAUSE_MS; ; pause = Math.min(2 * pause, LONGEST_PAUSE_MS)) {
    try {
      return await attempt();
    } catch (failure) {
      console.warn('[untilDone]', failure);
    }
    await passOrNetwork(pause);
    await whenSeen(document);
  }
}

function passOrNetwork(pause: number): Promise<void> {
  return new Promise((resolve) => {
    const goOn = () => {
      clearTimeout(timer);
      window.removeEventListener('online', goOn);
      resolve();
    };
    const timer = setTimeout(goOn, pause);
    window.addEventListener('online', goOn);
  });
}
