// Cuts from the font what the apps' own texts show: a hall full of tablets loads a fifth of it.
import { execFileSync } from 'node:child_process'
import { mkdir, readFile, rm, stat, writeFile } from 'node:fs/promises'
import { format, resolveConfig } from 'prettier'
import { build } from 'vite'
import { frontEnds } from '../scripts/frontEnds'

const source = 'node_modules/@fontsource-variable/noto-sans-sc'
const folder = 'src/assets/font'
const styles = `${folder}/ownTexts.css`
/** Of any text: the letters, digits and signs of Latin-1. */
const latin = Array.from({ length: 224 }, (_, place) => String.fromCodePoint(32 + place))

/** All that a built app can say, but for the long texts of the terms. */
async function textsOf(frontEnd: string) {
  process.env.APP_MODE = frontEnd
  const built = await build({ mode: 'sandbox', logLevel: 'error', build: { write: false } })
  const files = [built].flat().flatMap((result) => ('output' in result ? result.output : []))
  const code = files.map((file) =>
    file.type === 'chunk' && !file.moduleIds.some((id) => id.includes('/terms/')) ? file.code : '',
  )
  return code.join('')
}

/**
 * The contest client's characters, and what the other apps have beyond them: a hall full of tablets
 * loads nothing for those.
 */
async function cutCharacters() {
  const contest = new Set([...latin, ...(await textsOf('competition'))])
  const others = new Set<string>()
  for (const frontEnd of frontEnds) {
    for (const character of await textsOf(frontEnd)) {
      if (!contest.has(character)) others.add(character)
    }
  }
  return { own: contest, more: others }
}

/** A test for the ranges of a part, such as "U+20-7E,U+B7". */
function isWithin(ranges: string) {
  const bounds = ranges.split(',').map((range) => {
    const [first, last = first] = range.replace('U+', '').split('-')
    return [parseInt(first, 16), parseInt(last, 16)]
  })
  return (character: string) => {
    const code = character.codePointAt(0)!
    return bounds.some(([first, last]) => code >= first && code <= last)
  }
}

const parts = JSON.parse(await readFile(`${source}/unicode.json`, 'utf8')) as Record<string, string>
const cuts = Object.entries(await cutCharacters())
await rm(folder, { recursive: true, force: true })
await mkdir(folder, { recursive: true })
const faces: string[] = []

/** Cuts `characters` from a part of the font, into a file of that name. */
async function cut(part: string, characters: readonly string[], name: string) {
  const unicodes = characters
    .map((character) => character.codePointAt(0)!)
    .sort((one, other) => one - other)
    .map((code) => `U+${code.toString(16)}`)
  const file = `${folder}/${name}.woff2`
  execFileSync('pyftsubset', [
    `${source}/files/noto-sans-sc-${part}-wght-normal.woff2`,
    `--unicodes=${unicodes.join()}`,
    // Also those that draw Chinese punctuation together.
    '--layout-features=*',
    '--flavor=woff2',
    `--output-file=${file}`,
  ])
  // Its properties are those of the whole font's faces: so the two make one font.
  faces.push(`@font-face {
    font-family: appRegular;
    font-style: normal;
    font-display: swap;
    font-weight: 100 900;
    src: url('./${name}.woff2') format('woff2-variations');
    unicode-range: ${unicodes.join()};
  }`)
  return (await stat(file)).size
}

for (const [name, characters] of cuts) {
  let size = 0
  for (const [key, ranges] of Object.entries(parts)) {
    const part = key.replace(/\W/g, '')
    const within = [...characters].filter(isWithin(ranges))
    if (within.length > 0) size += await cut(part, within, `${name}-${part}`)
  }
  console.log(`${name}: ${characters.size} characters, ${size >> 10} KB`)
}

const options = { ...(await resolveConfig(styles)), filepath: styles }
await writeFile(styles, await format(faces.join('\n\n'), options))
