import { computed, ref } from 'vue'
import type { Paper } from '../paper'
import { useTicks } from './useTicks'

/** Whole minutes and seconds: 65 gives 1'5". */
const timeFilter = (seconds: number) => `${Math.trunc(seconds / 60)}'${Math.trunc(seconds % 60)}"`

/** The clock of one exercise: the time left of a limit, else the time taken. */
export function useRecordClock(paper: Paper, onTimeUp: () => void) {
  const recordTimeCount = ref(paper.startTime)
  /** As of the last tick: the frame shortens the paper's time while the ended exercise shows. */
  const limit = ref(paper.limit)

  const { start, stop } = useTicks(() => {
    recordTimeCount.value += 1
    limit.value = paper.limit
    if (limit.value === undefined) {
      paper.keepTime(recordTimeCount.value)
    } else if (recordTimeCount.value >= limit.value) {
      recordTimeCount.value = limit.value
      stop()
      onTimeUp()
    }
  })

  function createRecordTimer() {
    recordTimeCount.value = paper.startTime
    limit.value = paper.limit
    start()
  }

  const time = computed(() => {
    if (limit.value === undefined) return timeFilter(recordTimeCount.value)
    const left = limit.value - recordTimeCount.value
    return left > 0 ? timeFilter(left) : '0'
  })

  return { recordTimeCount, time, createRecordTimer, clearRecordTimer: stop }
}
