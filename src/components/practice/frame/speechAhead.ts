/*
 * Puts the questions of all exercises into one row, so that a place past the end of one exercise
 * falls on the start of the next. `begin` loads two places in turn and `goOn` the second after the
 * answered one; both go through `fetchSpeech`, which picks the recordings for the question's texts
 * and imports them through the host's `AC`.
 */
import { sumBy, uniqBy } from 'es-toolkit'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { TtsItem } from '@/questions/types/ttsItem'
import { useAppStore } from '@/utils/host'
import { convertNum2Word } from '@/utils/speechText'
import { isReadAloud, questionSpeech } from '../modeKit/speech'

/**
 * Fetches the speech of a training's questions two questions ahead, while the player answers. Their
 * places count through the whole list.
 */
export function createSpeechAhead(list: readonly CalcOptions[], recordings: readonly TtsItem[]) {
  const { AC } = useAppStore()
  const questions = list.flatMap(({ qa, data }) =>
    qa.questions.map((rows, place) => ({ data, speech: () => questionSpeech(rows, data, place) })),
  )

  // With exercises of 3 and 2 questions, question 1 of exercise 1 has place 3 + 1 = 4.
  const placeOf = (exercise: number, question: number) =>
    sumBy(list.slice(0, exercise), ({ qa }) => qa.questions.length) + question
  const isSpoken = (place: number) => isReadAloud(questions[place]?.data.calcType)

  async function fetchSpeech(place: number) {
    if (!questions[place]) return
    // A text without a recording drops out; one recorded at several speeds keeps them all, as the
    // speed is part of the name.
    const items = questions[place]
      .speech()
      .map(convertNum2Word)
      .flatMap((words) => recordings.filter(({ text }) => text === words))
      .map(({ text, options, key }) => ({ name: `${text}:${options?.speed}`, src: key }))
    try {
      await AC.importCosAudioRes(
        uniqBy(items, ({ name }) => name),
        () => {},
      )
    } catch (error) {
      console.error('The speech of a question is incomplete:', String(error))
    }
  }

  return {
    /** The first question and the one after it, which a listener reaches before any answer. */
    async begin(exercise: number, question: number) {
      const place = placeOf(exercise, question)
      if (isSpoken(place)) await fetchSpeech(place)
      if (isSpoken(place) || isSpoken(place + 1)) await fetchSpeech(place + 1)
    },
    async goOn(exercise: number, answered: number) {
      const place = placeOf(exercise, answered) + 2
      if (isSpoken(place)) await fetchSpeech(place)
    },
  }
}
