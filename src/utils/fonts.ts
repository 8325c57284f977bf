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
