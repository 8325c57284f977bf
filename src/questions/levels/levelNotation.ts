import { mapValues } from 'es-toolkit'
import type { DivisCfg } from '../generators/divis'
import type { MultiCfg } from '../generators/multi'
import type { OperandSetting } from '../generators/operands'
import type { PlminCfg } from '../generators/plmin/plminCfg'

type Source =
  | { mode: 'plmin'; cfg: PlminCfg }
  | { mode: 'multi'; cfg: MultiCfg }
  | { mode: 'divis'; cfg: DivisCfg }

/** Questions of one kind in a level's paper; `area` is how many of them an assessment takes. */
export type QConfig = Source & { area: number }

/** The paper of a level. Level 1 is the hardest. */
export interface LevelConfig {
  level: number
  qconfig: readonly QConfig[]
}

/** "rows{3:10 4:5} frac=2": ten rows of three digits and five of four, two of them decimals. */
function readPlmin(mode: 'plus' | 'plmin', text: string): Source {
  const rows = [...text.matchAll(/(\d+):(\d+)/g)]
  const settings = [...text.matchAll(/(\w+)=(\d+)/g)].map(([, name, value]) => [name, value])
  const { frac, ...counts } = Object.fromEntries(settings)
  const digits = Object.fromEntries(rows.map(([, length, count]) => [`digit${length}`, +count]))
  return {
    mode: 'plmin',
    cfg: { ...mapValues(counts, Number), mode, digits, frac: { mode: frac } },
  }
}

/** "4.**** ÷ 1.2": the digits and decimal codes of two operands. */
const readOperands = (text: string): OperandSetting[] =>
  [...text.matchAll(/(\d+)\.(\d|\*+)/g)].map(([, digits, frac]) => ({ digits: +digits, frac }))

/** What the notation says of an area, by generator and mode. */
const readers: Record<string, (text: string) => Source> = {
  'plmin plus': (text) => readPlmin('plus', text),
  'plmin plmin': (text) => readPlmin('plmin', text),
  'multi diy': (text) => {
    const [multiplicand, multiplier] = readOperands(text)
    return { mode: 'multi', cfg: { mode: 'diy', diy: { multiplicand, multiplier } } }
  },
  'divis nengshou': (text) => {
    const [dividend, divisor] = readOperands(text)
    return { mode: 'divis', cfg: { mode: 'nengshou', nengshou: { dividend, divisor } } }
  },
  'divis diy1': (text) => {
    const [dividend, divisor] = readOperands(text)
    const quotient = text.endsWith('indivisible') ? 'indivisible' : 'divisible'
    return { mode: 'divis', cfg: { mode: 'diy1', diy1: { dividend, divisor, quotient } } }
  },
  'divis diy2': (text) => {
    const [divisor, quotient] = readOperands(text)
    return { mode: 'divis', cfg: { mode: 'diy2', diy2: { divisor, quotient } } }
  },
}

function readArea(line: string): QConfig {
  const [, area, kind, text] = /^(\d+) × (\w+ \w+) (.+)$/.exec(line) ?? []
  if (!Object.hasOwn(readers, kind)) throw new Error(`This is no question area: ${line}`)
  return { area: Number(area), ...readers[kind](text) }
}

/**
 * "HEAD: 1 × …; 2 × …" is short for lines that all have the same head, and "3 times [LINE; LINE]"
 * for the lines repeated.
 */
function unfold(item: string): string[] {
  const [, head, group] = /^(\w+ \w+): (.+)$/.exec(item) ?? []
  const lines = group?.replaceAll('×', `× ${head}`) ?? item
  return lines
    .replace(/(\d+) times \[(.+?)\]/g, (_, times, line) => Array(+times).fill(line).join('; '))
    .split('; ')
}

/** Reads a level table: "Level 1", and below it an item for each question area, "- 3 × …". */
export const parseLevels = (notation: string): LevelConfig[] =>
  notation
    .split(/^Level /m)
    .slice(1)
    .map((block) => {
      const [level, ...items] = block.trim().replace(/\n  /g, ' ').split('\n- ')
      return { level: Number(level), qconfig: items.flatMap(unfold).map(readArea) }
    })
