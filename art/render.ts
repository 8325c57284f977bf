/*
 * Draws the chosen pictures into their files and prints the size of each; the first argument
 * chooses by a part of the path, and --sheet adds an overview of the results.
 */
import { mkdir, stat, writeFile } from 'node:fs/promises'
import { dirname } from 'node:path'
import { parseArgs } from 'node:util'
import sharp, { type Sharp } from 'sharp'
import { toSvg } from './hand/drawing'
import { page } from './hand/page'
import { pictures } from './pictures'
import type { Picture } from './pictures/picture'
import { contactSheet } from './sheet'

function compress(image: Sharp, { file, quality }: Picture): Sharp {
  return file.endsWith('.jpg')
    ? image.jpeg({ quality, mozjpeg: true })
    : image.png({ palette: true, effort: 10, dither: 0 })
}

async function render(picture: Picture) {
  const { file, width, content } = picture
  await mkdir(dirname(file), { recursive: true })
  // An array means paragraphs, which page() sets as text; any other content is a drawing that goes
  // through SVG.
  if (Array.isArray(content)) await compress(page(content, width), picture).toFile(file)
  else if (file.endsWith('.svg')) await writeFile(file, toSvg(content, width) + '\n')
  else await compress(sharp(Buffer.from(toSvg(content, width))), picture).toFile(file)
  console.log(`${((await stat(file)).size / 1024).toFixed(1).padStart(7)} KB  ${file}`)
}

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { sheet: { type: 'boolean' } },
})
const [filter = ''] = positionals
const chosen = pictures.filter(({ file }) => file.includes(filter))
// One at a time, so the sizes appear in list order and every file is complete before the sheet
// reads it.
for (const picture of chosen) await render(picture)
if (values.sheet) console.log(await contactSheet(chosen.map(({ file }) => file)))
