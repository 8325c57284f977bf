// Plays with many seeds: `npm run chaos -- --seeds 1-200 --workers 4`, with all players or one of them:
// `--player teacher`. With `--presses` nothing breaks, but they press all that they find.
import { spawnSync } from 'node:child_process'
import { parseArgs } from 'node:util'

const { values } = parseArgs({
  options: {
    seeds: { type: 'string', default: '1-50' },
    workers: { type: 'string', default: '4' },
    player: { type: 'string', default: 'contest|student|teacher' },
    presses: { type: 'boolean', default: false },
  },
})

const { status } = spawnSync(
  'npx',
  [
    ...['playwright', 'test', `e2e/chaos/(school/)?(${values.player})s`],
    ...(values.presses ? ['e2e/chaos/school/presses'] : []),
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
