/** A column of a table. A cell holds a text, or what can be done with its row. */
export interface Column<Row> {
  title: string
  /** Has room for a date with its time. */
  isWide?: boolean
  text?: (row: Row) => string | number | undefined
  links?: (row: Row) => { text: string; look: 'go' | 'link' | 'loss'; press: () => void }[]
}
