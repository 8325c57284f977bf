import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'

/** What web views of 2020 lack and no build step brings, where it carries a layout. */
const MISSING = [
  // The gap of a grid is older.
  /display: (inline-)?flex;[^}]*gap:|gap:[^}]*display: (inline-)?flex;/,
  /[{;\s](aspect-ratio|scale|translate|rotate|container(-\w+)?|(margin|padding|inset)-(block|inline)):/,
  // The build parts a plain one into its sides.
  /[{;\s]inset:[^;]*var\(/,
  // Safari enlarges no lengths that are counted in `rem`.
  /[{;\s]zoom:/,
  /\d(cq([whib]|min|max)|[dsl]v[hw])\b/,
  /:(is|where|has)\(/,
  /[{;\s]overflow(-[xy])?: clip/,
  /: safe /,
]

it('styles nothing in ways that old web views lack', () => {
  const files = readdirSync('src', { recursive: true, encoding: 'utf8' })
  const faults = files
    .filter((file) => /\.(css|vue)$/.test(file))
    .flatMap((file) => {
      const text = readFileSync(`src/${file}`, 'utf8')
      const styles = file.endsWith('.css') ? [text] : text.match(/<style[^]*?<\/style>/g)
      const rules = (styles ?? []).join('\n').match(/[^{}]+\{[^{}]*\}/g) ?? []
      return rules
        .filter((rule) => MISSING.some((pattern) => pattern.test(rule)))
        .map((rule) => file + rule)
    })
  expect(faults).toEqual([])
})
