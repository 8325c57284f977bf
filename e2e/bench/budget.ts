export interface Budget {
  what: string
  figure: number
  limit: number
  unit: string
}

/** The value that 99 of 100 measurements don't exceed. */
export function percentile99(values: readonly number[]): number {
  const sorted = [...values].sort((a, b) => a - b)
  return sorted[Math.ceil(sorted.length * 0.99) - 1]
}
