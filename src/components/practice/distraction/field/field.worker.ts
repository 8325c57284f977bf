import { runField, type Field } from './runField'

/** Starts a field on its canvas; without one it ends that field. */
export interface FieldOrder {
  id: number
  start?: { canvas: OffscreenCanvas; field: Field }
}

const ends = new Map<number, () => void>()

self.onmessage = ({ data: { id, start } }: MessageEvent<FieldOrder>) => {
  ends.get(id)?.()
  ends.delete(id)
  if (start) ends.set(id, runField(start.canvas, start.field))
}
