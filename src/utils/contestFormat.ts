/** Contest formats: a time limit, a fixed number of questions, elimination round by round. */
export type Pattern = 1 | 2 | 3

export const TIME_LIMIT: Pattern = 1
export const ROUND_BY_ROUND: Pattern = 3
