/** The measures of an abacus, in lengths of its own: its canvas has as many pixels as are shown. */
export interface AbacusLayout {
  width: number
  height: number
  /** The abacus stands in the middle of a canvas that may be wider than it. Else it fills its canvas. */
  hasSides?: boolean
  rods: number
  /** Middle of the first rod, and the way to the next one. */
  firstRod: number
  rodStep: number
  /** Middle of each bead at rest, the upper one first. */
  rest: readonly number[]
  /** The way of a bead to the beam: down for the upper one, up (negative) for the others. */
  travel: { upper: number; lower: number }
  /** Rods whose first lower bead is red. */
  marked: readonly number[]
  bead: { width: number; height: number }
  labelSize: number
  /** Makes the labels taller where the canvas is shown flatter than it is. */
  labelStretch?: number
  labelColor: string
}

export const travelOf = ({ travel }: AbacusLayout, bead: number) =>
  bead === 0 ? travel.upper : travel.lower

export const beadY = (layout: AbacusLayout, bead: number, counts: boolean) =>
  layout.rest[bead] + (counts ? travelOf(layout, bead) : 0)
