import { plainText } from './decimal'
import { readsTen, toWords } from './spokenWords'

// The player needs only this half. It stands apart so that the app's start is spared the decimals.
export { convertNum2Word } from './spokenWords'

/*
 * A recording is found by the text it speaks. The server names recordings with the same rules, so
 * every character counts here.
 */

const PLACES = ['', '十', '百', '千']
const GROUPS = ['亿', '万']

/** Numbers from here on are not read; texts have no limit. */
const TOO_LARGE = 1e15

function readWhole(digits: string): string {
  let tokens = ''
  let zeros = 0
  for (const [index, digit] of [...digits].entries()) {
    const place = digits.length - 1 - index
    const group = GROUPS[Math.floor(place / 4) % 2]
    if (digit === '0') {
      zeros += 1
    } else {
      if (zeros > 0) tokens += '0'
      zeros = 0
      const isLeadingTen = index === 0 && digit === '1' && place % 4 === 1
      tokens += (isLeadingTen && !readsTen() ? '' : digit) + PLACES[place % 4]
    }
    if (place > 0 && place % 4 === 0 && zeros < 4) tokens += group
    if (zeros > 8 && zeros % 8 === 0) {
      tokens += group
      zeros = 0
    }
  }
  return tokens
}

/**
 * Writes a number without sign as it is read, its digits still digits: 105 gives "1百05".
 * `single` reads digit by digit: "三零五" for 305.
 */
export function convertSound(money: number | string, single = false): string {
  const text = plainText(money).replaceAll(',', '')
  if (single) return toWords(text.replace(/\D/g, ''))
  if (text === '' || text === '0') return text
  if (typeof money === 'number' && money >= TOO_LARGE) return ''

  const [whole, fraction = ''] = text.split('.')
  const decimals = fraction.replace(/0+$/, '')
  return (whole === '0' ? '零' : readWhole(whole)) + (decimals && `点${decimals}`)
}
