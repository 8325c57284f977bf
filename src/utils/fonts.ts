import { withTimeout } from 'es-toolkit'

/**
 * The font that a record names, as styles take it. A name that is no word to them, such as "2 Kai",
 * would take every font from the page.
 */
export function fontFamily(name: string): string {
  const { style } = document.createElement('span')
  style.fontFamily = name
  return style.fontFamily || JSON.stringify(name)
}

/**
 * Loads what a canvas needs of a font before it draws these texts: a canvas does not load fonts by
 * itself, and ours comes in ranges of characters.
 */
export async function loadTextFonts(font: string, texts: readonly string[]) {
  await document.fonts.load(`1em ${font}`, texts.join(''))
}

/** In a crowded hall a connection can die without a word. */
const PATIENCE = 10_000

/** Waits for a font before a picture is made. What can't be had of it shows in a stand-in. */
export async function prepareFont(font: string, texts: readonly string[]) {
  try {
    await withTimeout(() => loadTextFonts(font, texts), PATIENCE)
  } catch (error) {
    console.error('A picture has to do without its font:', String(error))
  }
}
