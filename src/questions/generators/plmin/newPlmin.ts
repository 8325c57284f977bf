import { shuffle } from 'es-toolkit'
import { lengthsOf, rowCounts } from '../../formulas/rowLengths'
import { plus2, usesWithoutZero } from '../digits'
import { engineRows } from './engineRows'
import { minusTarget, type PlminCfg } from './plminCfg'
import { plminSet } from './plminSet'

/** Digits of rows that are all added, or all subtracted, are spread evenly over a whole call. */
function rowsFor(cfg: PlminCfg) {
  const counts = rowCounts(cfg.digits)
  if (cfg.mode === 'plmin') {
    return () => engineRows(counts, minusTarget(cfg, counts), cfg.formulasIndex)
  }
  const plus2numCounter = usesWithoutZero()
  return () => shuffle(lengthsOf(counts)).map((length) => Number(plus2(length, plus2numCounter)))
}

/** Questions of numbers to add and subtract. Signed rows are moves that bead formulas allow. */
export const NewPlmin = (cfg: PlminCfg, numberOfQuestions = 0) =>
  plminSet(cfg, numberOfQuestions, { rowsFor, keepsZeros: false })
