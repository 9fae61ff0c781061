import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vite'
import { iconFont, vantStyles } from '../../vantStyles.ts'

/** The bare page carries its own components' styles and nothing else, as the app does. */
export default defineConfig({
  plugins: [vue(), iconFont(), vantStyles()],
  build: { outDir: '../../../.cache/bare', emptyOutDir: true },
})
