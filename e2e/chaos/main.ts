// Plays contests with many seeds: `npm run chaos -- --seeds 1-200 --workers 4`.
import { spawnSync } from 'node:child_process'
import { parseArgs } from 'node:util'

const { values } = parseArgs({
  options: {
    seeds: { type: 'string', default: '1-50' },
    workers: { type: 'string', default: '4' },
  },
})

const { status } = spawnSync(
  'npx',
  ['playwright', 'test', 'e2e/chaos/contests.spec.ts', '--workers', values.workers],
  { env: { ...process.env, CHAOS_SEEDS: values.seeds }, stdio: 'inherit' },
)
process.exitCode = status ?? 1
