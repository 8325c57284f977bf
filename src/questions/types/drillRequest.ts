/**
 * The body of a request for questions. Beside the generator's fields it carries the settings it was
 * made from, by which a stored task restores its form.
 */
export interface DrillBody {
  /** Which paper a level drill asks for. */
  data?: { mode?: string; level?: string | number }
  [field: string]: unknown
}

/**
 * The saved request of a drill. It is stored in homework and run again for every new set. `Settings`
 * are those that the body carries.
 */
export interface DrillRequest<Settings = unknown> {
  /** Kind of question, such as "九九口诀". */
  calsName: string
  apiParams: DrillBody & Settings
  /** The request that takes the body. */
  apiName: string
}
