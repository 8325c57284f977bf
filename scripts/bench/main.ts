// Measures the budgets, each by a file of its own, and prints every figure beside its limit.
import { readdir } from 'node:fs/promises'
import type { Budget } from './budget'

const files = await readdir(import.meta.dirname)
for (const file of files.filter((name) => name.endsWith('.bench.ts'))) {
  const { default: measure } = (await import(`./${file}`)) as { default: () => Promise<Budget[]> }
  for (const { what, figure, limit, unit } of await measure()) {
    const isKept = figure <= limit
    console.log(`${isKept ? '✓' : '✗'} ${what}: ${figure.toFixed(1)} ${unit}, limit ${limit}`)
    if (!isKept) process.exitCode = 1
  }
}
