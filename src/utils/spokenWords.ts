import { host, type ReadingOptions } from './host'

const DIGITS = '零一二三四五六七八九'

export const toWords = (text: string) => text.replace(/\d/g, (digit) => DIGITS[Number(digit)])

/** Whether a reading option is on. Only 0 switches it off, as does a record that can't be read. */
function isOn(option: keyof ReadingOptions, complaint: string): boolean {
  const options = host().store.readingOptions
  if (options) return options[option] !== 0
  console.error(complaint)
  return false
}

export const readsPlus = () => isOn('readPlus', '无法获取read_plus 采用默认值')
export const readsTen = () => isOn('readTen', '无法读取readTen 采用默认值')

/** Turns what `convertSound` gives, with an operator in front, into the spoken words. */
export function convertNum2Word(str: string): string {
  const spoken = readsPlus() ? str : str.replace('+', '')
  return toWords(
    spoken.replace('+', '加').replace('-', '减').replaceAll('x', '乘以').replace('÷', '除以'),
  )
}
