import { sample } from 'es-toolkit'
import { lessonOf, type Lesson } from './lessons'
import { rowLengths, type RowsParam } from './rowLengths'
import { rowSign } from './rowSign'
import type { FiringEntry } from './rules'
import { changes, digitAt, isMonotonous, isUsed, possible, POWERS, type Turn } from './turns'

/** What a row shall be like. */
export interface StrokeSetting {
  digitsQuantity: number
  type: number
  /** Place, from the left, of the last digit that used the main formula; -1 without one. */
  displayDigit: number
}

export interface StrokeData extends StrokeSetting {
  /** Signed. */
  num: number
  symb: 1 | -1
  /** The running result after the row. */
  result: number
}

/** In every teaching order; what follows needs two. */
const LAST_ON_ONE_ROD = 37

const ATTEMPTS = 5000
/** Some sizes leave few questions. After so many attempts the digits need not be varied, */
const VARIED_ATTEMPTS = 100
/** and after so many a formula over two rods may be used only once, and late. */
const STRICT_ATTEMPTS = 500
/** Monotonous rows, one after the other, with which an attempt is lost. */
const REDRAWS = 20

/**
 * Makes sums whose rows, worked rod by rod from the left, need a chosen bead formula and otherwise
 * only formulas taught before it. Without `enableFormulasFirst` the formulas just bound the moves,
 * and `minusCountTarget` rows are subtracted.
 */
export class NewFormulas {
  readonly lesson: Lesson
  readonly strokeSettings: StrokeSetting[]
  /** How often each digit was drawn. */
  readonly numberCounter = Array<number>(10).fill(0)
  /** The rows of the last question; none when it could not be made. */
  strokeResult: StrokeData[] = []
  result = 0
  /** Attempts that the last question has lost. */
  regenerateCount = 0
  /** How often the last question used the main formula. */
  displayCount = 0
  private minusCounter = 0
  private readonly displayTarget: number

  constructor(
    fOrderIndex: number,
    private readonly formulasIndex: number,
    param: RowsParam,
    private readonly enableFormulasFirst = true,
    displayCountTarget = 0,
    private readonly minusCountTarget = -1,
  ) {
    this.lesson = lessonOf(fOrderIndex, formulasIndex)
    this.strokeSettings = rowLengths(param).map((digitsQuantity) => ({
      digitsQuantity,
      type: 0,
      displayDigit: -1,
    }))
    const digits = param.type === 1 ? param.digits : 2
    this.displayTarget = displayCountTarget > -1 ? this.usesToPass(digits) : 0
  }

  /** The main formula must be used more often than this. */
  private usesToPass(digits: number) {
    const rows = this.strokeSettings.length
    const isShort = digits < 2 ? rows < 8 : rows * digits < 16
    return isShort || this.formulasIndex > (rows < 17 ? 39 : LAST_ON_ONE_ROD) ? 0 : 1
  }

  /** Makes the next question. It gives up at `deadline`, a time of `performance.now()`. */
  getQA(deadline = Infinity) {
    this.strokeResult = []
    this.result = 0
    this.regenerateCount = 0
    while (this.regenerateCount < ATTEMPTS && performance.now() < deadline) {
      const rows = this.genStroke()
      if (rows) {
        this.strokeResult = rows
        this.result = rows[rows.length - 1].result
        return
      }
      this.numberCounter.fill(0)
      this.regenerateCount += 1
    }
  }

  /** The main formula works on two rods. */
  private get isOverTwoRods() {
    return this.formulasIndex > LAST_ON_ONE_ROD
  }

  private isVaried() {
    return !this.enableFormulasFirst || this.regenerateCount < VARIED_ATTEMPTS
  }

  private isStrict() {
    const needsRodAbove = this.lesson.main.above !== undefined
    return this.isVaried() || !needsRodAbove || this.regenerateCount < STRICT_ATTEMPTS
  }

  /** One attempt; nothing as soon as it is lost. */
  private genStroke(): StrokeData[] | undefined {
    this.displayCount = 0
    this.minusCounter = 0
    const rows: StrokeData[] = []
    for (const setting of this.strokeSettings) {
      const row = this.genRow(setting, rows)
      if (!row || (this.enableFormulasFirst && this.isLate(rows.length + 1))) return undefined
      rows.push(row)
    }
    const isDone = this.enableFormulasFirst
      ? this.isPractised() && rows[rows.length - 1].result > 0
      : this.minusCounter === this.minusCountTarget
    return isDone ? rows : undefined
  }

  private isPractised() {
    return this.displayCount > (this.isStrict() ? this.displayTarget : 0)
  }

  /** Whether the main formula should have been used by now. */
  private isLate(rows: number) {
    const limit = this.formulasIndex > 30 ? 10 : 16
    return rows >= limit && this.isStrict() && !this.isPractised()
  }

  /** What rows still have to add up to before they can use a formula over two rods. */
  private missing(result: number) {
    return this.isStrict() ? 0 : (this.lesson.main.above || 10) * 10 - result
  }

  private genRow(setting: StrokeSetting, rows: readonly StrokeData[]): StrokeData | undefined {
    const mayRepeat = this.enableFormulasFirst || rows.length === 0 || setting.digitsQuantity < 2
    for (let redraws = 0; redraws < REDRAWS; redraws += 1) {
      const row = this.drawRow(setting, rows)
      if (!row || mayRepeat || !isMonotonous(row.num)) return row
    }
    return undefined
  }

  private drawRow(setting: StrokeSetting, rows: readonly StrokeData[]): StrokeData | undefined {
    const { digitsQuantity: length, type } = setting
    const before = rows[rows.length - 1]
    const start = before?.result ?? 0
    const digitsBefore = before ? String(Math.abs(before.num)) : ''
    const symb = this.chooseSymb(length, rows)
    const isVaried = this.isVaried()
    const missing = length === 1 ? this.missing(start) : 0
    // Written out, since a spread makes every attempt ten times as slow.
    const row: StrokeData = {
      digitsQuantity: length,
      type,
      displayDigit: -1,
      num: 0,
      symb,
      result: start,
    }

    for (let place = 0; place < length; place += 1) {
      const fromRight = length - 1 - place
      const turn: Turn = {
        rod: digitAt(start, fromRight) ?? 0,
        above: digitAt(row.result, fromRight + 1),
        symb,
        undo: before && isVaried ? -before.symb * Number(digitsBefore.charAt(place)) : 0,
        row: rows.length,
        place,
        length,
      }
      const change = missing > 0 ? this.climb(turn, missing) : this.normal(turn)
      if (change === undefined) return undefined
      // A row that begins with 0 is too short.
      if (!change && place === 0 && (this.enableFormulasFirst || length === 1)) return undefined

      this.numberCounter[Math.abs(change)] += 1
      row.num += change * POWERS[fromRight]
      row.result = start + row.num
      if (this.enableFormulasFirst && isUsed(this.lesson.main, turn, change)) {
        this.displayCount += 1
        row.displayDigit = place
      }
    }
    return row
  }

  private chooseSymb(length: number, rows: readonly StrokeData[]): 1 | -1 {
    const before = rows[rows.length - 1]
    if (!before || (length > 1 && before.result < POWERS[length - 1])) return 1
    if (this.enableFormulasFirst) {
      return this.missing(before.result) > 0 ? 1 : rowSign(this.lesson, length, before.result)
    }

    const wanted = this.minusCountTarget - this.minusCounter
    const isAllowed = wanted > 0 && (rows.length === 1 || before.symb > 0)
    if (!isAllowed || Math.random() >= wanted / (this.strokeSettings.length - rows.length)) return 1
    this.minusCounter += 1
    return -1
  }

  /** The changes of a rod that may be drawn, of one entry or of all formulas. */
  private possible(turn: Turn, entry = this.lesson.availableNumbers[turn.rod]) {
    const excluded = this.enableFormulasFirst ? this.lesson.excluded : undefined
    return entry ? possible(entry, turn, excluded) : []
  }

  /** Draws the change of one rod; nothing when the attempt is lost. */
  private normal(turn: Turn): number | undefined {
    const { undo, row, place } = turn
    const favoured = this.possible(turn, this.favoured(turn))
    const change = this.leastUsed(favoured.filter((each) => each !== undo))
    if (change !== undefined) return change

    if (row === 0 && place > 0) return 0
    if (!this.enableFormulasFirst && row < 3 && place === 0) return undefined
    const all = this.possible(turn)
    return this.leastUsed(all.filter((each) => each !== undo)) ?? sample(all) ?? 0
  }

  /** Draws a digit that is high enough for the rows to come to `missing` before the last one. */
  private climb(turn: Turn, missing: number): number {
    const all = this.possible(turn)
    const pace = Math.floor(missing / (this.strokeSettings.length - turn.row - 1))
    return sample(all.filter((change) => change >= pace)) ?? Math.max(...all, 0)
  }

  /** The moves to draw from first: the main formula's, or else those of a high rank. */
  private favoured({ rod, above, symb, row, place, length }: Turn): FiringEntry | undefined {
    if (!this.enableFormulasFirst || this.formulasIndex < 4) return
    // Formulas over two rods come up by chance, as long as that is enough.
    if (this.isOverTwoRods && this.isVaried()) return
    const { availableNumbersRanks, main, mainFormulas } = this.lesson
    const entry = main.moves[rod]
    const counts = main.above === undefined || main.above === above
    const canUse = entry && counts && changes(entry, symb).length > 0
    if (canUse && row > 0 && Math.random() < 0.9) return entry
    if (entry && row === 0 && place > 0) {
      // A formula that only takes leaves a 0 here, from which a later row can borrow.
      const firings = mainFormulas.inputF.length
      const chance =
        (length === 2 ? 1 : 0.2) *
        (this.strokeSettings.length < 3 ? 1 : 0.3) *
        (firings > 1 ? 1 / (firings + 5) : 1)
      if (Math.random() < chance) return entry
    }

    let chosen: FiringEntry | undefined
    for (const moves of availableNumbersRanks) {
      const ranked = moves[rod]
      if (!ranked) continue
      if (changes(ranked, symb).length > 0) chosen = ranked
      if (Math.random() < 0.3) break
    }
    return chosen
  }

  /** Draws one of the digits that were used least so far. */
  private leastUsed(from: readonly number[]): number | undefined {
    if (this.formulasIndex < 2 || this.isOverTwoRods || !this.isVaried()) return sample(from)
    const uses = from.map((change) => this.numberCounter[Math.abs(change)])
    const least = Math.min(...uses)
    return sample(from.filter((_, index) => uses[index] === least))
  }
}
