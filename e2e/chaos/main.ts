// Plays contests, homework and lessons with many seeds: `npm run chaos -- --seeds 1-200 --workers 4`.
// With `--presses` nothing breaks, but the players press all that they find. `--player` names one of them.
import { spawnSync } from 'node:child_process'
import { parseArgs } from 'node:util'

/** The tests of each player, and those in which it presses everything. */
const TESTS = {
  contestant: ['contests', 'contests'],
  student: ['school/students', 'school/studentPresses'],
  teacher: ['school/teachers', 'school/teacherPresses'],
}

const { values } = parseArgs({
  options: {
    seeds: { type: 'string', default: '1-50' },
    workers: { type: 'string', default: '4' },
    presses: { type: 'boolean', default: false },
    player: { type: 'string', default: '' },
  },
})
const tests = Object.entries(TESTS)
  .filter(([player]) => player.startsWith(values.player))
  .map(([, [usual, pressing]]) => `e2e/chaos/${values.presses ? pressing : usual}.spec`)
if (tests.length === 0) throw new Error(`--player is ${Object.keys(TESTS).join(', ')}`)

const { status } = spawnSync(
  'npx',
  ['playwright', 'test', ...tests, '--workers', values.workers, '--retries', '0'],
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
