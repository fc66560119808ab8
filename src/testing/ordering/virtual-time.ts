// Taken before any test replaces it.
const nextTurn = globalThis.setImmediate;

/** Lets timers ring one after another without waiting for them, until a promise is through. */
export async function passTimeUntil<Result>(end: Promise<Result>): Promise<Result> {
  let isOver = false;
  const over = () => (isOver = true);
  end.then(over, over);
  for (;;) {
    await new Promise((resolve) => nextTurn(resolve));
    if (isOver) return end;
    if (!vi.getTimerCount()) throw new Error('Nothing more will happen, and the end has not come');
    vi.advanceTimersToNextTimer();
  }
}

export const wait = (milliseconds: number): Promise<void> =>
  new Promise((resolve) => setTimeout(resolve, milliseconds));
