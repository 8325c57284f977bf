// Plays contests, homework and lessons with many seeds: `npm run chaos -- --seeds 1-200 --workers 4`.
// With `--presses` nothing breaks, but the players press all that they find.
import { spawnSync } from 'node:child_process'
import { parseArgs } from 'node:util'

const { values } = parseArgs({
  options: {
    seeds: { type: 'string', default: '1-50' },
    workers: { type: 'string', default: '4' },
    presses: { type: 'boolean', default: false },
  },
})
const atSchool = values.presses ? 'presses' : '(students|teachers)'

const { status } = spawnSync(
  'npx',
  [
    ...['playwright', 'test', 'e2e/chaos/contests', `e2e/chaos/school/${atSchool}`],
    ...['--workers', values.workers, '--retries', '0'],
  ],
  {
    env: {
      ...process.env,
      CHAOS_SEEDS: values.seeds,
      CHAOS_PRESSES: values.presses ? 'yes' : '',
    },
    stdio: 'inherit',
  },
)
process.exitCode = status ?? 1
