export interface Push {
  finger: 'fore' | 'thumb'
  /** The bead that the fingertip rides on: it pushes all that move from behind. */
  bead: number
  isUp: boolean
}

/** How one hand brings a rod from a digit to another one. */
export function handAction(from: number, to: number, fingering: string): Push[] {
  const upperMoves = from >= 5 !== to >= 5
  const [counted, counts] = [from % 5, to % 5]
  const pushes: Push[] = []
  if (upperMoves) pushes.push({ finger: 'fore', bead: 0, isUp: to < 5 })
  if (counts > counted) pushes.push({ finger: 'thumb', bead: counts, isUp: true })
  if (counts < counted) {
    const finger = upperMoves || fingering === '3' ? 'thumb' : 'fore'
    pushes.push({ finger, bead: counts + 1, isUp: false })
  }
  return pushes
}
