import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseEnv } from 'node:util'
import type { UserConfig } from 'vite'

const path = (relative: string) => join(import.meta.dirname, '..', relative)

/** All that can be built, by the names of their folders. */
export const frontEnds = readdirSync(path('src/frontEnds'), { withFileTypes: true })
  .filter((entry) => entry.isDirectory())
  .map(({ name }) => name)

/**
 * The settings that one front end has instead of those in `.env.{mode}`: they stand in
 * `.env.{mode}.{front end}`. As everywhere, the surroundings' own come first.
 */
export function ownSettings(frontEnd: string, mode: string): Record<string, string | undefined> {
  const file = path(`.env.${mode}.${frontEnd}`)
  const settings = existsSync(file) ? parseEnv(readFileSync(file, 'utf8')) : {}
  return Object.fromEntries(Object.entries(settings).filter(([name]) => !(name in process.env)))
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
