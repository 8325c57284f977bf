/** Milliseconds for one question. */
const LIMIT = 2000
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
