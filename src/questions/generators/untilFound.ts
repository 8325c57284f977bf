/** Milliseconds for one question, and for a whole set. */
const LIMIT = 2000
const SET_LIMIT = 10_000
const DRAWS = 2000

/** Some settings allow no question, others only one draw in thousands. */
export const searchFailed = () => new Error('出题失败超过次数限制')

/**
 * Draws until something is found or the time is over. `deadline`, a time of `performance.now()`, is
 * for draws that search themselves.
 */
export function untilFound<Found>(
  draw: (deadline: number) => Found | undefined,
  draws = DRAWS,
): Found {
  const deadline = performance.now() + LIMIT
  for (let drawn = 0; drawn < draws && performance.now() < deadline; drawn += 1) {
    const found = draw(deadline)
    if (found !== undefined) return found
  }
  throw searchFailed()
}

/**
 * Makes a set, question by question. Held buttons ask for millions of rows: a tablet would stand still
 * for minutes, and not keep them.
 */
export function makeEach<Made>(count: number, make: () => Made): Made[] {
  const deadline = performance.now() + SET_LIMIT
  return Array.from({ length: count }, () => {
    if (performance.now() > deadline) throw searchFailed()
    return make()
  })
}
