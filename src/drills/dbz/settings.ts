import type { DbzOptions } from '@/questions/generators/chains'
import type { ChainOptions } from '@/questions/types/chains'
import { freshChain } from '../chains'

export type DbzSettings = ChainOptions & Required<DbzOptions>

export const freshDbz = (): DbzSettings => ({
  ...freshChain(),
  nType: 'sbz',
  plus: { basics: 0, start: 1, end: 5 },
  minus: { basics: 15, start: 1, end: 5 },
})

/** A chain has at least five numbers. */
export const leastEnd = (settings: DbzSettings) => settings[settings.plminus].start + 4

/** What is subtracted must be there. */
export function leastBasics(settings: DbzSettings) {
  if (settings.plminus === 'plus') return 0
  const { start } = settings.minus
  // The last number may still have to follow the first.
  const end = Math.max(settings.minus.end, leastEnd(settings))
  return ((start + end) / 2) * (end - start + 1)
}
