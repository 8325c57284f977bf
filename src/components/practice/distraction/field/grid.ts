import { useAppStore } from '@/utils/host'

/** The least size of a cell, in design units. */
const CELL = { width: 74, height: 83 }

/** The cells of a field, in pixels. */
export interface Grid {
  colCount: number
  rowCount: number
  itemWidth: number
  itemHeight: number
}

/** As many cells as a box has room for; they fill it, so that none is cut off. */
export function gridOf({ clientWidth, clientHeight }: Element): Grid {
  const scale = Number(useAppStore().scaleNum)
  const colCount = Math.max(Math.floor(clientWidth / (CELL.width * scale)), 1)
  const rowCount = Math.max(Math.floor(clientHeight / (CELL.height * scale)), 1)
  return {
    colCount,
    rowCount,
    itemWidth: clientWidth / colCount,
    itemHeight: clientHeight / rowCount,
  }
}
