import { host } from './host'

/** Below this size a question can't be read any more. */
const SMALLEST = 0.29
const KEPT = 8

/**
 * The head and the tail of a question, cut at an operator. A head or tail without one, such as a
 * long first number, is cut where it stands.
 */
export function getSubStr(str: string, sNum: number, eNum: number): string {
  const head = str.slice(0, sNum)
  const tail = str.slice(Math.max(str.length - eNum, 0))
  return `${head.replace(/[^+-]+$/, '') || head}···${tail.replace(/^[^+-]+/, '') || tail}`
}

/**
 * Fits a question into a box or a width in pixels: the text to show, and the factor to scale it by
 * where that is below 1. What would become too small to read is shortened.
 */
export function calcTextRatio(
  target: HTMLDivElement | number | null | undefined,
  text: string,
  maxFontSize: number,
) {
  const question = text.replace('=', '')
  const length = question.length + 1
  const width = target instanceof HTMLDivElement ? target.offsetWidth : target
  const isMeasured = typeof width === 'number'
  const scaleRatio = isMeasured
    ? width / (maxFontSize * Number(host().store.scaleNum) * length)
    : 0.3
  if (!question) return { scaleRatio, val: '' }

  const fits = isMeasured ? scaleRatio >= SMALLEST : question.length <= 2 * KEPT
  return fits
    ? { scaleRatio, val: `${question}=` }
    : { scaleRatio: 1, val: `${getSubStr(question, KEPT, KEPT)}=` }
}
