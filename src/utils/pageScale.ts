/** Widths of the designed page for windows wider than 16:9, wider than 16:10, and all others. */
const WIDE = (1200 / 9) * 20
const NORMAL = (1200 / 9) * 16
const TALL = (1200 / 10) * 16

/** The factor of every design length that brings a whole page into the window. */
export function pageScale(width: number, height: number): number {
  const ratio = width / height
  if (ratio > 16 / 9) return width / WIDE
  if (ratio > 16 / 10) return width / NORMAL
  return width / TALL
}

/** The factor in the front ends that follow the width alone. */
export const windowScale = (width: number) => width / ((1080 / 9) * 16)

/** A design length for an inline style. */
export const designLength = (units: number) => `calc(${units} * var(--u))`
