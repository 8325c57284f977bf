// @vitest-environment node
import { expect, it } from 'vitest'
import { isReadAloud, questionSpeech } from '../../src/components/practice/modeKit/speech'
import { questionCovert } from '../../src/questions/converters/questionCovert'
import type { ReadingOptions } from '../../src/utils/host'
import { convertNum2Word, convertSound } from '../../src/utils/speechText'
import { recordingAt } from '../storage/recordings'
import { contestEvents } from './events'
import { MODES } from './exercises'
import { figuresOf } from './figures'
import { makeQuestions } from './paper'
import { createContests } from './record'
import { inWords, speechOf } from './speech'
import { hostWith } from '../../src/testing/hostWith'

const [usual] = contestEvents
/**
 * The fixed seed repeats contents and answers, but not ids, which count on from the clock.
 */
const makePaper = (modes = MODES) =>
  makeQuestions({ ...usual, modes, questions: 6 }, createContests({ seed: 5 }))

const readWith = (readingOptions: ReadingOptions) => hostWith({ readingOptions })

it('makes papers that the client plays in every mode, with the answers that it finds', () => {
  const paper = makePaper()
  const { array, ids } = questionCovert(paper.map(({ row }) => row))
  expect(new Set(array.map(({ data }) => data.calcType))).toEqual(new Set(MODES))
  expect(ids.flat()).toEqual(paper.map(({ row }) => String(row.questionId)))

  for (const [index, { qa }] of array.entries()) {
    // Types count from 1 in the paper and from 0 in the client's array.
    const given = paper.filter(({ row }) => row.questionTypeId === index + 1)
    // Numbers to write come without an answer: they are their own.
    const [answers, answers1] = [
      qa.answers.length > 0 ? qa.answers : qa.questions.flat(),
      qa.answers1,
    ]
    // Puts the second answer of a pair right behind its first, in the order of the paper's rows.
    // Where there is no second one, the empty list vanishes in flat().
    const found = answers.flatMap((answer, place) => [answer, answers1[place] ?? []].flat())
    expect(given.map(({ rightAnswer }) => rightAnswer)).toEqual(found)
  }
  const withoutIds = (questions: typeof paper) =>
    questions.map(({ row, rightAnswer }) => [row.content, rightAnswer])
  expect(withoutIds(makePaper())).toEqual(withoutIds(paper))
})

it('counts a two-at-once pair as one question, right when both answers are', () => {
  const paper = makePaper(['lightningcal'])
  const pairs = paper.filter(({ row }) => row.metadata.data.options?.twins)
  expect(figuresOf(paper)).toMatchObject({ done: 0, seconds: 0 })

  const start = '2024-05-01 09:00:00.000'
  // Five arrivals fill two pairs and half of a third. The first pair is right, the second fails
  // through index 3, and the third is not done, as its other half has no answer.
  for (const [index, { rightAnswer, arrivals }] of pairs.slice(0, 5).entries()) {
    const end = `2024-05-01 09:00:0${index + 1}.000`
    arrivals.push({ answer: index === 3 ? '-1' : rightAnswer, start, end, at: end })
  }
  // All five spans begin together and the longest takes 5 s, so the seconds are 5 and not 15. The
  // one right pair earns the points of a single row.
  expect(figuresOf(paper)).toEqual({ done: 2, right: 1, wrong: 1, score: 5, seconds: 5 })
})

// Only readTen matters to inWords: 0 turns 一十二 into 十二 for 12. With readPlus the words must stay
// as they are.
it.each([{}, { readTen: 0 }, { readPlus: 0 }])(
  'reads numbers as the client does: %j',
  (reading) => {
    readWith(reading)
    const numbers = [
      '0',
      '7',
      '10',
      '12',
      '105',
      '110',
      '1010',
      '10000',
      '10010',
      '150000',
      '200300',
    ]
    // Nine digits bring in 亿 beside 万: 100010000 gives 一亿零一万. Zeros at the end of a fraction are
    // dropped, so 3.50 gives 三点五.
    const large = ['1005000', '10000100', '100000000', '100010000', '1000000001', '3.50', '0.05']
    for (const number of [...numbers, ...large]) {
      expect(inWords(number, reading)).toBe(convertNum2Word(convertSound(number)))
    }
  },
)

it('has a recording of all that the modes speak, and of nothing else', async () => {
  readWith({})
  // There is no speaker for timer in speechOf, so its questions must add no texts.
  const paper = makePaper(['listenheartcal', 'tingshuxieshu', 'tingshubozhu', 'timer'])
  const { array } = questionCovert(paper.map(({ row }) => row))
  const spoken = array
    .filter(({ data }) => isReadAloud(data.calcType))
    .flatMap(({ data, qa }) =>
      qa.questions.flatMap((question, place) => questionSpeech(question, data, place)),
    )
    .map(convertNum2Word)
  const items = speechOf(paper, {})
  // Compared as sets, because speechOf drops items whose key it already has.
  expect(new Set(items.map(({ text }) => text))).toEqual(new Set(spoken))
  expect(new Set(items.map(({ options }) => options?.speed))).toEqual(new Set([1, 2, 3]))
  // Equal texts do not prove that there is sound, so each key is looked up as well.
  expect(await Promise.all(items.map(({ key }) => recordingAt(key)))).not.toContain(undefined)
})
