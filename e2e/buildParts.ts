import { mkdtemp, readdir, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { build } from 'vite'

const PAGES = join(import.meta.dirname, 'pages')

/**
 * Builds the pages that show single parts of the app, once for a run of the tests, into a folder of
 * the run's own. `parts.ts` serves them.
 */
export default async function buildParts() {
  const folder = await mkdtemp(join(tmpdir(), 'parts-'))
  const pages = (await readdir(PAGES)).filter((file) => file.endsWith('.html'))
  await build({
    mode: 'sandbox',
    logLevel: 'warn',
    publicDir: false,
    build: {
      outDir: folder,
      emptyOutDir: false,
      rolldownOptions: { input: pages.map((page) => join(PAGES, page)) },
    },
  })
  process.env.PARTS = folder
  return () => rm(folder, { recursive: true })
}
