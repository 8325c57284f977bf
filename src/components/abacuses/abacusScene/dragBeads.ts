import { clamp } from 'es-toolkit'
import { beadsDraggedWith, beadsToDigit, digitToBeads } from '@/utils/abacusDigits'
import { travelOf, type AbacusLayout } from './layout'
import type { Rod } from './rod'

const SNAP_SECONDS = 0.3

interface Options {
  canvas: HTMLCanvasElement
  record: AbacusLayout
  aConfig: readonly Rod[]
  draw: () => void
  place: (event: PointerEvent) => { x: number; y: number }
  canStart: () => boolean
  /** Brings the rod's beads from where they are to a digit. */
  letGo: (rod: Rod, digit: number, seconds: number) => void
}

interface Drag {
  pointer: number
  rod: Rod
  bead: number
  /** The beads that move; they stay the same for the whole drag. */
  group: number[]
  /** How far they are from their places at rest; unknown until the pointer moves. */
  shift?: number
}

/** Lets one pointer at a time move the beads of a scene. */
export function dragBeads({ canvas, record, aConfig, draw, place, canStart, letGo }: Options) {
  let drag: Drag | undefined

  function beadAt(event: PointerEvent) {
    const { x, y } = place(event)
    const rod = aConfig[Math.round((x - record.firstRod) / record.rodStep)]
    const bead = rod?.sList.findIndex((sprite) => Math.abs(sprite.y - y) <= sprite.height / 2)
    return bead >= 0 ? { rod, bead } : undefined
  }

  function onDragStart(event: PointerEvent) {
    const pressed = !drag && canStart() && beadAt(event)
    if (!pressed) return
    const { rod, bead } = pressed
    const group = beadsDraggedWith(bead, rod.currentNumber)
    drag = { pointer: event.pointerId, rod, bead, group }
    canvas.setPointerCapture(event.pointerId)
  }

  function onDragMove(event: PointerEvent) {
    if (!drag) canvas.style.cursor = beadAt(event) ? 'pointer' : ''
    if (drag?.pointer !== event.pointerId) return
    const { rod, bead, group } = drag
    const travel = travelOf(record, bead)
    const way = place(event).y - record.rest[bead]
    const shift = clamp(way, Math.min(travel, 0), Math.max(travel, 0))
    for (const each of group) rod.sList[each].y = record.rest[each] + shift
    drag.shift = shift
    draw()
  }

  function onDragEnd(event: PointerEvent) {
    if (drag?.pointer !== event.pointerId) return
    const { rod, bead, group, shift } = drag
    drag = undefined
    if (shift === undefined) return
    const travel = travelOf(record, bead)
    const counts = Math.abs(shift) > Math.abs(travel) / 2
    const beads = digitToBeads(rod.currentNumber)
    for (const each of group) beads[each] = counts
    letGo(rod, beadsToDigit(beads), shift === 0 || shift === travel ? 0 : SNAP_SECONDS)
  }

  canvas.style.touchAction = 'none'
  canvas.addEventListener('pointerdown', onDragStart)
  canvas.addEventListener('pointermove', onDragMove)
  // Comes after a release anywhere, and when the system takes the touch away.
  canvas.addEventListener('lostpointercapture', onDragEnd)

  return {
    /** Forgets the drag that is going on. */
    cancel: () => {
      drag = undefined
    },
  }
}
