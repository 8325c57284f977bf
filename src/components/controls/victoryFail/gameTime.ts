/** Milliseconds as minutes, seconds and milliseconds; the minutes have no limit. */
export function gameTime(time: number): string {
  const minutes = String(Math.floor(time / 60_000)).padStart(2, '0')
  const seconds = String(Math.floor(time / 1000) % 60).padStart(2, '0')
  return `${minutes}:${seconds}.${String(time % 1000).padStart(3, '0')}`
}
