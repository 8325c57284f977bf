import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseEnv } from 'node:util'
import { pick } from 'es-toolkit'
import { loadEnv, type UserConfig } from 'vite'

const path = (relative: string) => join(import.meta.dirname, '..', relative)

/** All that can be built, by the names of their folders. */
export const frontEnds = readdirSync(path('src/frontEnds'), { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name)

/** What stands in a file, if it is there. */
export const textOf = (file: string, folder = path('.')) =>
  existsSync(join(folder, file)) ? readFileSync(join(folder, file), 'utf8') : ''

/**
 * The settings that one front end has instead of those in `.env.{mode}`: they stand in
 * `.env.{mode}.{front end}`. Vite reads them, so that they are written like all others.
 */
export function ownSettings(frontEnd: string, mode: string, folder = path('.')) {
  const own = `${mode}.${frontEnd}`
  return pick(loadEnv(own, folder, 'APP_'), Object.keys(parseEnv(textOf(`.env.${own}`, folder))))
}

/** What sets the builds of the front ends apart. Several can be served at a time. */
export const frontEndConfig = (frontEnd: string, mode: string): UserConfig => ({
  cacheDir: path(`node_modules/.vite/${frontEnd}`),
  resolve: { alias: { '@front-end': path(`src/frontEnds/${frontEnd}/index.ts`) } },
  define: Object.fromEntries(
    Object.entries(ownSettings(frontEnd, mode)).map(([name, value]) => [
      `import.meta.env.${name}`,
      JSON.stringify(value),
    ]),
  ),
  build: { outDir: path(`dist/${frontEnd}`) },
})
