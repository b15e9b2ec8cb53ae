import { defineConfig } from 'vitest/config';

export default defineConfig({
  resolve: { tsconfigPaths: true },
  test: {
    include: ['{src,hv-gui,sandbox,phone}/**/*.test.ts'],
    setupFiles: ['./vitest.setup.ts'],
    environment: 'node',
    // Each file has globals and modules of its own, but not a process, which takes longer than its tests.
    pool: 'vmThreads',
    // Some run other programs, and a busy machine is no failure.
    testTimeout: 60_000,
  },
});
