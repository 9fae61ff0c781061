import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import mobile from 'postcss-mobile-forever'
import type { Plugin } from 'vite'
import { defineConfig } from 'vitest/config'
import { sandbox } from './sandbox/vitePlugin.ts'
import { chunkGroups } from './scripts/chunks.ts'
import { fastStart } from './scripts/fastStart.ts'
import { iconFont, tabPanels, vantStyles } from './scripts/vantStyles.ts'

/** What is often opened first, by address. */
const startPages = {
  '/': ['home/pages/HomePage.vue'],
  '/pages/home/index': ['home/pages/HomePage.vue'],
  '/subpages/my/index/index': ['brokerCentre/pages/BrokerHomePage.vue'],
  '/PageA/duties/details': ['publicListings/pages/ListingDetailPage.vue'],
  '/rentRoom/details': ['publicListings/pages/ListingDetailPage.vue'],
  '/PageB/public/look': ['publicListings/pages/ProjectPage.vue'],
  // Shared articles: the first page only looks where the link leads.
  '/pages/index/index': ['shop/pages/SharedCardPage.vue', 'marketing/pages/ArticlePage.vue'],
}

/**
 * Replacing a changed module makes pages that open later load the app's shared ones a second time, with a state
 * of their own. The app comes back to the same page after a reload, so that is what a change leads to.
 */
const reloadOnChange: Plugin = {
  name: 'reload-on-change',
  hotUpdate({ modules }) {
    if (!modules.length) return
    this.environment.hot.send({ type: 'full-reload' })
    return []
  },
}

const port = Number(process.env.PORT) || 5173

export default defineConfig({
  plugins: [vue(), iconFont(), vantStyles(), tabPanels(), fastStart(startPages), sandbox(), reloadOnChange],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  css: {
    postcss: {
      plugins: [
        // Sizes are written for a 375 px wide screen and grow with it, up to a 480 px column.
        mobile({
          appSelector: '#app',
          viewportWidth: 375,
          maxDisplayWidth: 480,
          appContainingBlock: 'manual',
        }),
      ],
    },
  },
  server: { port, strictPort: true, host: true },
  preview: { port, strictPort: true, host: true },
  build: {
    // The oldest engines that index.html admits.
    target: ['chrome105', 'safari16'],
    chunkSizeWarningLimit: 1200,
    rolldownOptions: {
      // The sign-in page comes with the ground, though its route loads it like any other.
      checks: { ineffectiveDynamicImport: false },
      output: {
        codeSplitting: { groups: chunkGroups },
      },
    },
  },
  // A busy machine takes its time. What works doesn't use these limits up.
  test: {
    include: ['{src,sandbox}/**/*.test.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 20_000 } },
  },
})
