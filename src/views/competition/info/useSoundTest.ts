import { useTimeoutFn } from '@vueuse/core'
import { soundTested } from '@/api/competition'
import { useCompetitionStore } from '@/store/competition'
import { joinTaps } from '@/utils/joinTaps'
import type { Pages } from './usePages'

const START_DELAY = 100

/** The player listens, sets the volume and confirms. */
export function useSoundTest({ page, leavePage }: Pages) {
  const store = useCompetitionStore()
  let testSounding = false

  const playTestSound = () => void store.AC.sound('test')

  const firstSound = useTimeoutFn(
    () => {
      testSounding = true
      playTestSound()
    },
    START_DELAY,
    { immediate: false },
  )

  /** The player has confirmed, and the server has not heard of it. */
  let isUnheard = false

  const report = joinTaps(async () => {
    isUnheard = true
    try {
      await soundTested()
      isUnheard = false
    } catch (error) {
      console.error('The server did not hear of the sound test:', String(error))
    }
  })

  /** Tells whether the player has to test it: who has done so goes on, though the server missed it. */
  function startSoundTest() {
    if (isUnheard) {
      void report()
      return false
    }
    page.value = 'testSound'
    if (!testSounding) firstSound.start()
    return true
  }

  const soundTestHandle = joinTaps(async () => {
    store.AC.stopSound()
    await report()
    store.SET_TESTSOUND_STATUS(true)
    leavePage('testSound')
  })

  return { startSoundTest, playTestSound, soundTestHandle }
}
