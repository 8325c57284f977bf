import { randomInt, range } from 'es-toolkit'
import { decimal } from '@/utils/decimal'
import { calcAnswer } from '../../converters/sums'
import { drawNumber } from '../digits'
import { madeSet, type MadeQuestion, type MadeSet } from '../madeSet'
import { makeEach } from '../untilFound'
import { decimalPlaces, type PlminCfg } from './plminCfg'

/** In what the generators of whole sets differ. */
export interface PlminStyle {
  /**
   * Prepares the rows of one call; each run of the result draws those of one question, as whole
   * numbers whose last digits are the decimals.
   */
  rowsFor(cfg: PlminCfg): () => number[]
  /** Writes 12.30, not 12.3. */
  keepsZeros: boolean
}

/** A whole number of up to `fdigits` digits from which all rows can be subtracted. */
export function drawMinuend(rows: readonly string[], fdigits = 0): number {
  const least = Math.ceil(Number(calcAnswer(rows).a))
  const most = 10 ** fdigits - 1
  if (least > most) throw new Error('首笔位数不够大，请把首笔调大')
  return least === most ? most : randomInt(least, most)
}

function makeQuestions(cfg: PlminCfg, count: number, style: PlminStyle): MadeQuestion[] {
  const { mode, fdigits = 0 } = cfg
  if (mode === 'com') {
    const added = makeQuestions({ ...cfg, mode: 'plus' }, Math.ceil(count / 2), style)
    const mixed = makeQuestions({ ...cfg, mode: 'plmin' }, Math.floor(count / 2), style)
    return range(count).map((index) => (index % 2 ? mixed : added)[Math.floor(index / 2)])
  }
  if (!['plus', 'plmin', 'minus'].includes(mode)) throw new Error('mode不正确')

  const places = decimalPlaces(cfg)
  const write = (value: number | string, shift = 0) => {
    const exact = decimal(value).div(10 ** shift)
    return style.keepsZeros ? exact.toFixed(places) : exact.toFixed()
  }
  const drawRows = style.rowsFor(cfg)

  return makeEach(count, () => {
    const rows = drawRows().map((row) => write(row, places))
    if (rows.length === 0) throw new Error('参数2错误')

    const q =
      mode === 'minus'
        ? [write(drawMinuend(rows, fdigits)), ...rows.map((row) => `-${row}`)]
        : [...(fdigits > 0 ? [write(drawNumber(fdigits, 0), places)] : []), ...rows]
    return { q, a: calcAnswer(q).a }
  })
}

export const plminSet = (cfg: PlminCfg, count: number, style: PlminStyle): MadeSet =>
  madeSet(cfg.digits ? makeQuestions(cfg, count, style) : [])
