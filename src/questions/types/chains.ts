/* Settings of the drills of one long chain: 打百子 and 定数加减. */

/** How the rows are given: read aloud, or shown. */
export const bMenu = [
  { label: '听打', value: 'td' },
  { label: '看打', value: 'kd' },
] as const

/** The orders of a hundred-beads run. */
export const nMenu = [
  { label: '顺百子', value: 'sbz' },
  { label: '逆百子', value: 'nbz' },
  { label: '先奇后偶', value: 'xqho' },
  { label: '先偶后奇', value: 'xohq' },
] as const

export type NType = (typeof nMenu)[number]['value']

/** `label` is the sign of every row, `alias` the text of the button. */
export const plminusOption = [
  { label: '+', value: 'plus', alias: '加法' },
  { label: '-', value: 'minus', alias: '减法' },
] as const

/** `speed` is that of the recordings. */
export const speedList = [
  { label: '慢', value: 'slow', speed: 1.3 },
  { label: '中', value: 'middle', speed: 1 },
  { label: '快', value: 'fast', speed: 0.8 },
  { label: '特快', value: 'celerity', speed: 0.6 },
] as const

export interface ChainOptions {
  bType: (typeof bMenu)[number]['value']
  /** The order of a hundred-beads run. */
  nType?: NType
  plminus: (typeof plminusOption)[number]['value']
  /** Seconds. */
  duration: number
  intervalDuration: number
  speed: (typeof speedList)[number]['value']
}

/** The names of the orders by their value. */
export const NtypeFormal = Object.fromEntries(
  nMenu.map(({ label, value }) => [value, { label }]),
) as Record<NType, { label: string }>
