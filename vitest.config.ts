import { defineConfig } from 'vitest/config';

export default defineConfig({
  test: {
    // Gives each file globals of its own, like a process for each, but at a third of the time. Threads would not do: a
    // test cannot change their time zone.
    pool: 'vmForks',
    // A test that waits for the real toolkit is slow on a machine with much else to do, not broken.
    testTimeout: 30_000,
  },
});
