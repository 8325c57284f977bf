import { shuffle } from 'es-toolkit'
import { rndList } from '@/utils/random'

/** A number, or its beads. */
export interface Tile {
  label: string
  type: 'number' | 'abacus'
  isActive: boolean
  isHide: boolean
}

/** Every number twice: written out, and as beads. */
export const deal = (fewestDigits: number, mostDigits: number, count: number): Tile[] =>
  shuffle(
    rndList(count, mostDigits, fewestDigits).flatMap((label) =>
      (['number', 'abacus'] as const).map((type) => ({
        label,
        type,
        isActive: false,
        isHide: false,
      })),
    ),
  )

/** The board after a tap. A pair vanishes; any other second tap only lets go of the first tile. */
export function tap(tiles: readonly Tile[], place: number): readonly Tile[] {
  if (tiles[place].isHide) return tiles
  const first = tiles.findIndex(({ isActive }) => isActive)
  const isPair = first >= 0 && first !== place && tiles[first].label === tiles[place].label
  return tiles.map((tile, index) => ({
    ...tile,
    isActive: first < 0 && index === place,
    isHide: tile.isHide || (isPair && (index === first || index === place)),
  }))
}
