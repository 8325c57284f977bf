/** What can be done with a row. */
interface Link {
  text: string
  look: 'go' | 'link' | 'loss'
  press: () => void
  /** Takes no press for now, and is pale: the finger may have meant another row. */
  mustWait?: boolean
}

/** A column of a table. A cell holds a text, or what can be done with its row. */
export interface Column<Row> {
  title: string
  /** Design units. Columns without one share what is left. */
  width?: number
  text?: (row: Row) => string | number | undefined
  links?: (row: Row) => Link[]
}
