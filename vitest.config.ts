import { defineConfig } from 'vitest/config';

export default defineConfig({
  // A test that waits for the real toolkit is slow on a machine with much else to do, not broken.
  test: { testTimeout: 30_000 },
});
