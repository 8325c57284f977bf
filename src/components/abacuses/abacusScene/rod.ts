import { Sprite, Text } from 'pixi.js'
import type { AbacusLayout } from './layout'

export interface Rod {
  /** The digit that the rod shows or is moving to. */
  currentNumber: number
  /** Its beads, the upper one first. */
  sList: Sprite[]
  /** Shows the digit above the rod. */
  text: Text
}

export const LABEL_FONT = 'appRegular'

export function createRod(layout: AbacusLayout, index: number): Rod {
  const x = layout.firstRod + layout.rodStep * index
  const bead = (y: number) => new Sprite({ anchor: 0.5, ...layout.bead, position: { x, y } })
  const style = {
    fontFamily: LABEL_FONT,
    fontSize: layout.labelSize,
    fontWeight: 'bold',
    fill: layout.labelColor,
  } as const
  const scale = { x: 1, y: layout.labelStretch ?? 1 }
  const text = new Text({ text: '0', style, scale, position: { x: x - 8.5, y: 0 } })
  return { currentNumber: 0, sList: layout.rest.map(bead), text }
}
