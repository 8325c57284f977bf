import { decimal } from '@/utils/decimal'

/**
 * Which of the numbers that an abacus can be read as was meant: the expected one, else the whole
 * number of all rods, the greatest of them.
 */
export function chosenReading(readings: readonly number[], expected: string): string {
  const value = decimal(expected)
  if (readings.some((reading) => value.equals(reading))) return expected
  return decimal(Math.max(...readings)).toString()
}
