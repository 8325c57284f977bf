import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { loadEnv, mergeConfig } from 'vite'
import { defineConfig, type ViteUserConfig } from 'vitest/config'
import manifest from './package.json' with { type: 'json' }
import { importFiles } from './scripts/importFiles.ts'
import { frontEndConfig, ownSettings } from './scripts/frontEnds.ts'
import { bundledSettings } from './scripts/settings.ts'

const path = (relative: string) => fileURLToPath(new URL(relative, import.meta.url))

/** The font that ships with the app goes by the app's own name for it. */
const appFont = {
  name: 'app-font',
  enforce: 'pre' as const,
  transform: (code: string, id: string) =>
    id.includes('@fontsource-variable/noto-sans-sc')
      ? code.replaceAll("'Noto Sans SC Variable'", 'appRegular')
      : undefined,
}

export default defineConfig(({ mode }) => {
  // The package's version is the app's version; it reaches the page like every other setting.
  process.env.APP_VERSION = manifest.version
  const settings = loadEnv(mode, path('.'), 'APP_')
  const frontEnd = settings.APP_MODE || 'competition'

  const shared: ViteUserConfig = {
    base: './',
    envPrefix: 'APP_',
    plugins: [
      vue(),
      appFont,
      importFiles,
      bundledSettings(frontEnd, { ...settings, ...ownSettings(frontEnd, mode) }),
    ],
    resolve: {
      alias: { '@': path('./src') },
    },
    define: {
      // The SockJS client expects Node's name for the global object.
      global: 'globalThis',
      __VUE_I18N_FULL_INSTALL__: false,
      __VUE_I18N_LEGACY_API__: false,
      __INTLIFY_PROD_DEVTOOLS__: false,
    },
    build: {
      target: ['chrome80', 'safari14.1'],
      chunkSizeWarningLimit: 700,
      // A range of the font is fetched when a page shows its characters.
      assetsInlineLimit: (file) => (file.endsWith('.woff2') ? false : undefined),
    },
    test: {
      environment: 'jsdom',
      include: ['{src,sandbox,scripts}/**/*.test.ts'],
      // The whole kit as one file: a thousand small ones took each test file seven seconds.
      alias: [
        {
          find: /^element-plus$/,
          replacement: path('./node_modules/element-plus/dist/index.full.mjs'),
        },
      ],
      server: { deps: { inline: [/element-plus.*style/] } },
      unstubGlobals: true,
      restoreMocks: true,
    },
  }
  return mergeConfig(shared, frontEndConfig(frontEnd, mode))
})
