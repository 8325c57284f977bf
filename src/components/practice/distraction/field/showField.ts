import FieldWorker from './field.worker?worker'
import type { FieldOrder } from './field.worker'
import { runField, type Field } from './runField'

/**
 * Paints the fields. On the page's own thread some 300 digits would cost a slow tablet whole frames,
 * and with them the exact time of a number. It starts with this module: when the first field shows,
 * the network may be gone.
 */
let worker = 'OffscreenCanvas' in globalThis ? new FieldWorker() : undefined
worker?.addEventListener('error', ({ message }) => {
  console.error('The fields of digits have no thread of their own:', message)
  worker = undefined
})

let fields = 0

/** Runs a field of digits on a canvas until it is called off. */
export function showField(canvas: HTMLCanvasElement, field: Field): () => void {
  if (!worker) return runField(canvas, field)
  const id = (fields += 1)
  const start = { canvas: canvas.transferControlToOffscreen(), field }
  worker.postMessage({ id, start } satisfies FieldOrder, [start.canvas])
  return () => worker?.postMessage({ id } satisfies FieldOrder)
}
