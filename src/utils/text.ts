/** Replaces one character; a place past the end appends. */
export const replaceStr = (str: string, index: number, char: string) =>
  str.slice(0, index) + char + str.slice(index + 1)

/** A text around what a server has sent; empty where any of that is missing. */
export const known = (texts: TemplateStringsArray, ...values: unknown[]) =>
  values.some((value) => value == null) ? '' : String.raw({ raw: texts }, ...values)

/** Trims both ends, in spite of its name. */
export const rtrim = (str: string) => str.trim()
