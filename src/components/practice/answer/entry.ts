import { separateThousands } from '@/utils/decimal'

const REMAINDER = '余'

/** Digits that each part of an answer may hold, unless its exercise needs more. */
const DIGITS = 21

/** An answer being typed, with thousands separators: the value, the mark, the remainder. */
export interface Entry {
  readonly perVal: string
  readonly remVal: '' | typeof REMAINDER
  readonly nextVal: string
}

type Digit = '0' | '1' | '2' | '3' | '4' | '5' | '6' | '7' | '8' | '9'

/** What changes an answer: a character, "revocation" (one back) or "empty" (all away). */
export type EntryKey = Digit | '.' | typeof REMAINDER | 'revocation' | 'empty'

export const EMPTY: Entry = { perVal: '', remVal: '', nextVal: '' }

const plain = (text: string) => text.replaceAll(',', '')

/** Without leading zeros, with thousands separators. */
const write = (typed: string) => separateThousands(typed.replace(/^0+(?=\d)/, ''))

function append(current: string, character: Digit | '.', needed: number): string {
  const typed = plain(current)
  const hasPoint = typed.includes('.')
  const isFull = typed.replace('.', '').length >= Math.max(DIGITS, needed)
  if (isFull || (hasPoint && character === '.')) return current
  return character === '.' ? current + character : write((typed === '.' ? '0.' : typed) + character)
}

/** The part behind the mark is edited once there is a mark. */
const edit = (entry: Entry, change: (current: string) => string): Entry =>
  entry.remVal
    ? { ...entry, nextVal: change(entry.nextVal) }
    : { ...entry, perVal: change(entry.perVal) }

/** `needed`: the digits that an answer may need. */
export function applyKey(entry: Entry, key: EntryKey, needed = 0): Entry {
  switch (key) {
    case 'empty':
      return EMPTY
    case REMAINDER:
      return { ...entry, remVal: REMAINDER }
    case 'revocation':
      return entry.remVal && !entry.nextVal
        ? { ...entry, remVal: '' }
        : edit(entry, (current) => write(plain(current).slice(0, -1)))
    default:
      return edit(entry, (current) => append(current, key, needed))
  }
}

export const entryText = ({ perVal, remVal, nextVal }: Entry) => perVal + remVal + nextVal

/** Whether a point or the mark has nothing behind it. */
export const isMalformed = (entry: Entry) => /\.$|\.余|余$/.test(entryText(entry))

/** The answer as it is handed over; some questions write the mark as "......". */
export const answerOf = (entry: Entry, remType: number) =>
  plain(entryText(entry)).replace(REMAINDER, remType === 1 ? '......' : REMAINDER)
