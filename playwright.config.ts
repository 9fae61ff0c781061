import { defineConfig } from '@playwright/test'

const port = Number(process.env.TEST_PORT) || 5199

/** The production build on a phone's screen. The sandbox is shared, so the roads run one after another. */
export default defineConfig({
  testDir: 'e2e',
  workers: 1,
  // Long enough for a busy machine; a road that works doesn't use it up.
  timeout: 180_000,
  expect: { timeout: 20_000 },
  // A busy build machine may miss a time limit; the report names what passed only at the second try.
  retries: process.env.CI ? 2 : 0,
  reporter: 'list',
  outputDir: '.cache/test-results',
  use: {
    baseURL: `http://localhost:${port}`,
    viewport: { width: 375, height: 812 },
    hasTouch: true,
    isMobile: true,
    launchOptions: { executablePath: process.env.CHROMIUM },
    trace: 'retain-on-failure',
  },
  webServer: {
    command: 'npx vite preview',
    env: { PORT: String(port) },
    url: `http://localhost:${port}`,
    reuseExistingServer: !process.env.CI,
  },
})
