/** One choice; its further fields come back with the pick. */
export interface SelectBoxItem {
  id: number | string
  text: string
}
