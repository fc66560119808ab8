/** Resolves after as many seconds as the app has been awake for: while it sleeps, nobody can answer it either. */
export async function awakeFor(seconds: number): Promise<void> {
  for (let second = 0; second < seconds; second++) await new Promise((resolve) => setTimeout(resolve, 1000));
}
