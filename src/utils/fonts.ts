/**
 * Loads what a canvas needs of a font before it draws these texts: a canvas does not load fonts by
 * itself, and ours comes in ranges of characters.
 */
export async function loadTextFonts(font: string, texts: readonly string[]) {
  await document.fonts.load(`1em ${font}`, texts.join(''))
}
