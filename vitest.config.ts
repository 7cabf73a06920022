/*
 * Splits the tests into three projects by what they need: a simulated DOM with Vue components
 * compiled, plain Node, or Node with a global setup that runs once before the browser tests.
 */
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'

/** Enough for a machine that is busy with other things too. */
const BUSY = 60_000

/**
 * Handed to each project, since projects written inline don't inherit settings from the root.
 */
const alias = { '@': import.meta.dirname }

/**
 * Browser tests get 120 seconds, the others 60; polls give up after 10, well before the test
 * itself would.
 */
export default defineConfig({
  test: {
    projects: [
      {
        plugins: [vue()],
        resolve: { alias },
        test: {
          name: 'pages',
          include: ['www/**/*.test.ts'],
          environment: 'happy-dom',
          setupFiles: ['www/testSetup.ts'],
          testTimeout: BUSY,
          hookTimeout: BUSY,
        },
      },
      {
        resolve: { alias },
        test: {
          name: 'service',
          include: ['{app,cloud,contract,learning,programs,scripts}/**/*.test.ts'],
          environment: 'node',
          testTimeout: BUSY,
          hookTimeout: BUSY,
          expect: { poll: { timeout: 10_000 } },
        },
      },
      {
        resolve: { alias },
        test: {
          name: 'browser',
          include: ['test/**/*.test.ts'],
          globalSetup: ['test/support/buildOnce.ts'],
          environment: 'node',
          testTimeout: 2 * BUSY,
          hookTimeout: 2 * BUSY,
          expect: { poll: { timeout: 10_000 } },
        },
      },
    ],
  },
})
