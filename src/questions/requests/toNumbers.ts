/** Forms hold the chosen digits as texts. */
export const toNumbers = (digits: readonly string[]) => digits.map(Number)
