import { execFileSync } from 'node:child_process'
import { createReadStream, createWriteStream, existsSync } from 'node:fs'
import { mkdir, mkdtemp, rename, rm } from 'node:fs/promises'
import { join } from 'node:path'
import { pipeline } from 'node:stream/promises'
import { createBrotliDecompress } from 'node:zlib'

/** Releases of a package that carries Chromium for Linux, by the version of their browser. */
const RELEASES = {
  80: {
    version: '2.1.1',
    integrity:
      'sha512-Wer2QuygxsCov5bM2+8CLa6qYpNsc5AxYTlgTne00aFoxFP491LGJRxOQtGnYtsJP6UG4pB0SfrwTyPnLys1Lw==',
  },
  92: {
    version: '10.1.0',
    integrity:
      'sha512-NZQVf+J4kqG4sVhRm3WNmOfzY0OtTSm+S8rg77pwePa9RCYHzhnzRs8YvNI6L9tALIW6RpmefWiPURt3vURXcw==',
  },
}

const CACHE = join(import.meta.dirname, '../../../node_modules/.cache/webviews')

/** Fetches an old Chromium, once for an installation. Gives the path of its program. */
export async function fetchChromium(chromium: keyof typeof RELEASES): Promise<string> {
  const program = join(CACHE, `chromium-${chromium}`)
  if (existsSync(program)) return program

  const { version, integrity } = RELEASES[chromium]
  await mkdir(CACHE, { recursive: true })
  // Several tests may fetch it at the same time.
  const folder = await mkdtemp(`${program}-`)
  const run = (command: string, ...args: string[]) =>
    execFileSync(command, args, { cwd: folder, encoding: 'utf8' })

  const [packed] = JSON.parse(
    run('npm', 'pack', `chrome-aws-lambda@${version}`, '--json', '--loglevel=error'),
  ) as { filename: string; integrity: string }[]
  if (packed.integrity !== integrity) throw new Error(`${packed.filename} is not what it was`)

  run('tar', '-xzf', packed.filename, 'package/bin/chromium.br')
  const unpacked = join(folder, 'chromium')
  await pipeline(
    createReadStream(join(folder, 'package/bin/chromium.br')),
    createBrotliDecompress(),
    createWriteStream(unpacked, { mode: 0o755 }),
  )
  await rename(unpacked, program)
  await rm(folder, { recursive: true })
  return program
}
