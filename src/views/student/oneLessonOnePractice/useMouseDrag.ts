import { useEventListener } from '@vueuse/core'
import type { Ref } from 'vue'

/** A press that moves less far is a click. In pixels. */
const CLICK = 8

/** The share of the way that a row is scrolled, whatever the size of the page. */
export const placeOf = (row: HTMLElement) =>
  row.scrollLeft / (row.scrollWidth - row.clientWidth) || 0

/**
 * Lets a mouse drag a row of snap points, as a finger does by itself. The click that follows a drag
 * reaches nobody.
 */
export function useMouseDrag(target: Readonly<Ref<HTMLElement | null>>, count: () => number) {
  let press: { row: HTMLElement; x: number; left: number } | undefined
  let isDrag = false

  // The row would jump to a snap point with every step of the mouse.
  const snap = (row: HTMLElement, isOn: boolean) => {
    row.style.scrollSnapType = isOn ? '' : 'none'
  }

  useEventListener(target, 'pointerdown', ({ pointerType, button, clientX }) => {
    const row = target.value!
    if (pointerType !== 'mouse') snap(row, true)
    else if (button === 0) press = { row, x: clientX, left: row.scrollLeft }
  })
  useEventListener(target, 'wheel', () => snap(target.value!, true), { passive: true })

  useEventListener('pointermove', ({ clientX }) => {
    if (!press) return
    const { row, x, left } = press
    isDrag ||= Math.abs(clientX - x) >= CLICK
    if (!isDrag) return
    snap(row, false)
    row.scrollLeft = left + x - clientX
  })

  useEventListener(['pointerup', 'pointercancel'], () => {
    if (press && isDrag) {
      const { row } = press
      const steps = Math.max(count() - 1, 1)
      const nearest = Math.round(placeOf(row) * steps) / steps
      row.scrollTo({ left: nearest * (row.scrollWidth - row.clientWidth), behavior: 'smooth' })
    }
    press = undefined
    // The click comes first.
    setTimeout(() => (isDrag = false))
  })

  useEventListener(target, 'click', (event) => isDrag && event.stopPropagation(), { capture: true })
}
