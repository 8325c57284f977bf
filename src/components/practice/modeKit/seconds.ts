/** An option that is a time. Read it at each use: the speed bar may have changed it. */
export const seconds = (option: unknown) => Number(option) || 0
