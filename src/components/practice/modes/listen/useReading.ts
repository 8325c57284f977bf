import { ref } from 'vue'
import type { CalcOptions } from '@/questions/types/calcOptions'
import type { OptionsOf } from '@/questions/types/modeOptions'
import { host } from '@/utils/host'
import { seconds } from '../../modeKit/seconds'
import { questionSpeech } from '../../modeKit/speech'
import type { Phase } from '../../modeKit/usePhases'

/** Speeds of speech by the setting `speechspeed` of a contest. */
const CONTEST_SPEEDS = [1, 1, 2, 3, 4, 5, 6]
/** The setups of the other apps count from very fast (0) down to slow (3). */
const DRILL_SPEEDS = [4, 3, 2, 1]

/** Seconds for which no row is seen before the next one. */
const BLANK = 0.1

/** Reads the questions of an exercise aloud, and tells which row is to be seen. */
export function useReading({ qa, data }: CalcOptions) {
  const { frontEnd, store } = host()
  const { AC } = store
  const options: OptionsOf<'listenheartcal'> = data.options ?? {}
  const speeds = frontEnd.isContest ? CONTEST_SPEEDS : DRILL_SPEEDS
  const row = ref(0)
  const visibleNumber = ref(true)
  /** The last row has been heard. */
  const lastNumber = ref(false)

  async function read(questionIndex: number, { speak, play, wait }: Phase) {
    const question = qa.questions[questionIndex]
    const texts = questionSpeech(question, data, questionIndex)
    let pause = 0
    let isWhole = true
    lastNumber.value = false
    // The tone that ended the question before may still sound.
    AC.stopSound()

    for (const [index, text] of texts.entries()) {
      if (index > 0) {
        await wait(pause - BLANK)
        visibleNumber.value = false
        await wait(BLANK)
      }
      row.value = index
      visibleNumber.value = true
      pause = seconds(options.duration)
      const heard = await speak(text, speeds[Number(options.speechspeed)] ?? 1)
      isWhole &&= heard
    }
    // A question read in one stays to be heard. One that could not be heard must ask for its answer.
    if (isWhole && texts.length < question.length) return
    lastNumber.value = true
    play('du')
  }

  return { row, visibleNumber, lastNumber, read }
}
