// Measures the budgets, each by a file of its own, and prints every figure beside its limit.
// `npm run bench flash` measures those of one file.
import { readdir } from 'node:fs/promises'
import type { Budget } from './budget'

type Measure = () => Promise<Budget[]> | AsyncIterable<Budget>

const [only = ''] = process.argv.slice(2)
const files = await readdir(import.meta.dirname)
for (const file of files.filter((name) => name.endsWith('.bench.ts') && name.startsWith(only))) {
  const { default: measure } = (await import(`./${file}`)) as { default: Measure }
  for await (const { what, figure, limit, unit } of await measure()) {
    const isKept = figure <= limit
    console.log(`${isKept ? '✓' : '✗'} ${what}: ${figure.toFixed(1)} ${unit}, limit ${limit}`)
    if (!isKept) process.exitCode = 1
  }
}
