/** Replaces one character; a place past the end appends. */
export const replaceStr = (str: string, index: number, char: string) =>
  str.slice(0, index) + char + str.slice(index + 1)

/** Trims both ends, in spite of its name. */
export const rtrim = (str: string) => str.trim()
