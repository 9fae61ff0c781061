import { availableParallelism } from 'node:os'
import { defineConfig } from '@playwright/test'

/** The production build on a phone's screen. */
export default defineConfig({
  testDir: 'e2e',
  fullyParallel: true,
  workers: Math.ceil(availableParallelism() / 2),
  // Long enough for a busy machine; a road that works doesn't use it up.
  timeout: 180_000,
  expect: { timeout: 30_000 },
  // A busy machine may miss a time limit; the report names what passed only at the second try.
  retries: 2,
  reporter: 'list',
  outputDir: '.cache/test-results',
  use: {
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    actionTimeout: 60_000,
    launchOptions: { executablePath: process.env.CHROMIUM },
    // Recording takes as long as the tests themselves.
    trace: 'on-first-retry',
  },
})
