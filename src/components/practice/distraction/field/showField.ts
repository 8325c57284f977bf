import FieldWorker from './field.worker?worker&inline'
import type { FieldOrder } from './field.worker'
import { runField, type Field } from './runField'

let worker: Worker | undefined
let fields = 0

/**
 * Runs a field of digits on a canvas until it is called off. A thread of its own does it where the
 * device lets it: painting some 300 digits on the page's thread costs a slow tablet whole frames,
 * and with them the exact time of the number.
 */
export function showField(canvas: HTMLCanvasElement, field: Field): () => void {
  if (!('transferControlToOffscreen' in canvas)) return runField(canvas, field)
  worker ??= new FieldWorker()
  const id = (fields += 1)
  const start = { canvas: canvas.transferControlToOffscreen(), field }
  worker.postMessage({ id, start } satisfies FieldOrder, [start.canvas])
  return () => worker?.postMessage({ id } satisfies FieldOrder)
}
