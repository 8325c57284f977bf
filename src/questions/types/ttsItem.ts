/** One downloadable recording. */
export interface TtsItem {
  text: string
  options?: { speed: number }
  /** Its key in the object storage. */
  key: string
}
