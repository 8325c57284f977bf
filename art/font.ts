// Cuts from the font what the app's own texts show: a hall full of tablets loads a fifth of it.
import { execFileSync } from 'node:child_process'
import { mkdir, readFile, rm, stat, writeFile } from 'node:fs/promises'
import { format, resolveConfig } from 'prettier'
import { build } from 'vite'

const source = 'node_modules/@fontsource-variable/noto-sans-sc'
const folder = 'src/assets/font'
const styles = `${folder}/ownTexts.css`
/** Of any text: the letters, digits and signs of Latin-1. */
const latin = Array.from({ length: 224 }, (_, place) => String.fromCodePoint(32 + place))

/** All that the built app can say, but for the long texts of the terms. */
async function ownCharacters() {
  const built = await build({ mode: 'sandbox', logLevel: 'error', build: { write: false } })
  const files = [built].flat().flatMap((result) => ('output' in result ? result.output : []))
  const code = files.map((file) =>
    file.type === 'chunk' && !file.moduleIds.some((id) => id.includes('/terms/')) ? file.code : '',
  )
  return [...new Set([...latin, ...code.join('')])].map((character) => character.codePointAt(0)!)
}

/** A test for the ranges of a part, such as "U+20-7E,U+B7". */
function isWithin(ranges: string) {
  const bounds = ranges.split(',').map((range) => {
    const [first, last = first] = range.replace('U+', '').split('-')
    return [parseInt(first, 16), parseInt(last, 16)]
  })
  return (code: number) => bounds.some(([first, last]) => code >= first && code <= last)
}

const parts = JSON.parse(await readFile(`${source}/unicode.json`, 'utf8')) as Record<string, string>
const characters = await ownCharacters()
await rm(folder, { recursive: true, force: true })
await mkdir(folder, { recursive: true })
const faces: string[] = []
let size = 0

for (const [part, ranges] of Object.entries(parts)) {
  const unicodes = characters
    .filter(isWithin(ranges))
    .sort((one, other) => one - other)
    .map((code) => `U+${code.toString(16)}`)
  if (unicodes.length === 0) continue

  const name = part.replace(/\W/g, '')
  const file = `${folder}/${name}.woff2`
  execFileSync('pyftsubset', [
    `${source}/files/noto-sans-sc-${name}-wght-normal.woff2`,
    `--unicodes=${unicodes.join()}`,
    // Also those that draw Chinese punctuation together.
    '--layout-features=*',
    '--flavor=woff2',
    `--output-file=${file}`,
  ])
  size += (await stat(file)).size
  // Its properties are those of the whole font's faces: so the two make one font.
  faces.push(`@font-face {
    font-family: appRegular;
    font-style: normal;
    font-display: swap;
    font-weight: 100 900;
    src: url('./${name}.woff2') format('woff2-variations');
    unicode-range: ${unicodes.join()};
  }`)
}

const options = { ...(await resolveConfig(styles)), filepath: styles }
await writeFile(styles, await format(faces.join('\n\n'), options))
console.log(`${characters.length} characters in ${faces.length} files, ${size >> 10} KB`)
