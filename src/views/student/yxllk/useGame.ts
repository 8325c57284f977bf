import { throttle } from 'es-toolkit'
import { onScopeDispose, ref, shallowRef } from 'vue'
import { useStudentStore } from '@/store/student'
import { clock, countHiddenTime } from '@/utils/hiddenTime'
import { deal, tap, type Tile } from './board'

/** The number of digits, which also names a best time. */
export type Digits = keyof ReturnType<typeof useStudentStore>['yxllkTime']

const PAIRS = 6
/** Milliseconds from one tap that counts to the next. */
const PACE = 100

/** Pairs numbers with their beads, against the clock. */
export function useGame() {
  const store = useStudentStore()
  const randomList = shallowRef<readonly Tile[]>([])
  const hasWon = ref(false)
  /** Milliseconds, like the best time. */
  const recordTimeCount = ref(0)
  const historyMaxTimeCount = ref(0)
  let digits: Digits = '1'
  let startTime = 0

  function start(chosen = digits) {
    digits = chosen
    void store.AC.sound('gong')
    randomList.value = deal(Number(digits), Number(digits), PAIRS)
    startTime = clock()
  }

  const choiceElement = throttle((place: number) => {
    if (randomList.value[place].isHide) return
    void store.AC.sound('gong')
    randomList.value = tap(randomList.value, place)
    if (randomList.value.every(({ isHide }) => isHide)) win()
  }, PACE)

  function win() {
    recordTimeCount.value = Math.round(clock() - startTime)
    updateHistoryMaxTime()
    void store.AC.sound('win')
    hasWon.value = true
  }

  function updateHistoryMaxTime() {
    const best = store.yxllkTime[digits]
    // An older version could store a time below 0.
    const isBest = !(best > 0) || recordTimeCount.value < best
    if (isBest) store.SET_YXLLK_TIME({ key: digits, value: recordTimeCount.value })
    historyMaxTimeCount.value = store.yxllkTime[digits]
  }

  /** A tap that still waits for its turn ends with its game. */
  const stop = () => choiceElement.cancel()

  // The board can be learnt by heart while the tablet is locked.
  onScopeDispose(countHiddenTime())
  onScopeDispose(() => {
    stop()
    store.AC.stopSound()
  })

  return {
    randomList,
    hasWon,
    recordTimeCount,
    historyMaxTimeCount,
    start,
    stop,
    choiceElement,
  }
}
