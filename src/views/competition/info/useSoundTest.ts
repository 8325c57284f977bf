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

  function startSoundTest() {
    page.value = 'testSound'
    if (!testSounding) firstSound.start()
  }

  /** Goes on whatever the server answers: the next poll record asks again if it has to. */
  const soundTestHandle = joinTaps(async () => {
    store.AC.stopSound()
    try {
      await soundTested()
    } catch (error) {
      console.error('The server did not hear of the sound test:', String(error))
    }
    store.SET_TESTSOUND_STATUS(true)
    leavePage('testSound')
  })

  return { startSoundTest, playTestSound, soundTestHandle }
}
