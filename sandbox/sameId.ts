/** Ids arrive as numbers or as texts. */
export const sameId = (one: unknown, other: unknown) => String(one) === String(other)
