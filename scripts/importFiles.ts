import { fileURLToPath } from 'node:url'
import type { Plugin } from 'vite'

/** The module that Vite itself would give every dynamic import of a build. */
const VITES_OWN = '\0vite/preload-helper.js'

/** Brings the files of every dynamic import by our own rules. */
export const importFiles: Plugin = {
  name: 'import-files',
  apply: 'build',
  enforce: 'pre',
  config: () => ({
    build: {
      modulePreload: {
        polyfill: false,
        // Vite leaves out a module that needs no other file.
        resolveDependencies: (file, others, { hostType }) =>
          hostType === 'js' ? [...new Set([file, ...others])] : others,
      },
    },
  }),
  resolveId: (id) =>
    id === VITES_OWN
      ? fileURLToPath(new URL('../src/utils/importFiles.ts', import.meta.url))
      : undefined,
}
